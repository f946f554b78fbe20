import type { AccessoryRoom, Product } from '../../kit/accessory/accessory_room';
import { showErrorToast } from '../../kit/dialogs/toast';
import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { type MessageKey, S } from '../../text/s';
import { rooms } from '../rooms';
import styles from './device_connect_page.module.css';

type Group = AccessoryRoom['group'];

const titles: Record<Group, MessageKey> = {
  gamepads: 'vkGamepadName',
  coolers: 'coolerDisconnectTitle',
  earphones: 'headsetTitleCard',
  keyboards: 'homeKeyboardTitle',
};

/** The newest first. */
const productsOf = (wanted: Group) =>
  rooms
    .filter(({ group }) => group === wanted)
    .flatMap(({ products }) => products())
    .sort((a, b) => b.type - a.type);

/** All products that the app can connect; a tap on one starts its connection. */
export default function DeviceConnectPage() {
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.selectTheDeviceConnect} />
      {(Object.keys(titles) as Group[]).map((group) => (
        <section key={group} aria-label={S[titles[group]]}>
          <h2>{S[titles[group]]}</h2>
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

/** The products that the user is about to connect. */
const underway = new Set<Product['type']>();

/** Lets the user find and connect a product. Until that has ended, further taps on it do nothing. */
async function startScanDevice({ type, connect }: Product) {
  if (underway.has(type)) return;
  underway.add(type);
  Log.i('DeviceConnectPage', `startScanDevice: ${type}`);
  try {
    await connect();
  } catch (error) {
    Log.i('DeviceConnectPage', error);
    showErrorToast(S.timeoutConnectError);
  } finally {
    underway.delete(type);
  }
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
