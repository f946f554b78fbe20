import type { AccessoryRoom, Product } from '../../kit/accessory/accessory_room';
import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { S } from '../../text/s';
import { rooms } from '../rooms';
import styles from './device_connect_page.module.css';

const groups = (): [AccessoryRoom['group'], title: string][] => [
  ['gamepads', S.vkGamepadName],
  ['coolers', S.coolerDisconnectTitle],
  ['earphones', S.headsetTitleCard],
  ['keyboards', S.homeKeyboardTitle],
];

/** The newest first. */
const productsOf = (wanted: AccessoryRoom['group']) =>
  rooms
    .filter(({ group }) => group === wanted)
    .flatMap(({ products }) => products())
    .sort((a, b) => b.type - a.type);

/** All products that the app can connect; a tap on one starts its connection. */
export default function DeviceConnectPage() {
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.selectTheDeviceConnect} />
      {groups().map(([group, title]) => (
        <section key={group} aria-label={title}>
          <h2>{title}</h2>
          <div className={styles.grid}>
            {productsOf(group).map((product) => (
              <ProductTile key={product.type} product={product} />
            ))}
          </div>
        </section>
      ))}
    </main>
  );
}

function startScanDevice({ type, connect }: Product) {
  Log.i('DeviceConnectPage', `startScanDevice: ${type}`);
  connect();
}

function ProductTile({ product }: { product: Product }) {
  const { name, picture, isNew, isCoBranded } = product;
  return (
    <button
      type="button"
      className={isCoBranded ? styles.coBranded : styles.tile}
      onClick={() => startScanDevice(product)}
    >
      {isNew && (
        <img
          className={styles.mark}
          src={ImageUtil.loadPng(ImageUtil.getFlavorImgName(S.newDeviceMark))}
          alt=""
        />
      )}
      <img className={styles.picture} src={ImageUtil.loadPng(picture)} alt="" />
      <span>{name}</span>
      {isCoBranded && (
        <img className={styles.logo} src={ImageUtil.loadPng('music_service_logo')} alt="" />
      )}
    </button>
  );
}
