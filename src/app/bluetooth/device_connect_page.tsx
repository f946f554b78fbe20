import { ImageUtil } from '../kit/image_util';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { S } from '../text/s';
import styles from './device_connect_page.module.css';
import { type PreConnectDevice, preConnectDeviceLists } from './pre_connect_devices';
import { startScanDevice } from './start_scan_device';

/** All products that the app can connect; a tap on one starts its connection. */
export default function DeviceConnectPage() {
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.selectTheDeviceConnect} />
      {preConnectDeviceLists().map(({ title, preDeviceList }) => (
        <section key={title} aria-label={title}>
          <h2>{title}</h2>
          <div className={styles.grid}>
            {preDeviceList.map((device) => (
              <ProductTile key={device.deviceType} device={device} />
            ))}
          </div>
        </section>
      ))}
    </main>
  );
}

function ProductTile({ device }: { device: PreConnectDevice }) {
  const { deviceName, image, isNewProductMark, isCoBranded } = device;
  return (
    <button
      type="button"
      className={isCoBranded ? styles.coBranded : styles.tile}
      onClick={() => startScanDevice(device)}
    >
      {isNewProductMark && (
        <img
          className={styles.mark}
          src={ImageUtil.loadPng(ImageUtil.getFlavorImgName(S.newDeviceMark))}
          alt=""
        />
      )}
      <img className={styles.picture} src={ImageUtil.loadPng(image)} alt="" />
      <span>{deviceName}</span>
      {isCoBranded && (
        <img className={styles.logo} src={ImageUtil.loadPng('music_service_logo')} alt="" />
      )}
    </button>
  );
}
