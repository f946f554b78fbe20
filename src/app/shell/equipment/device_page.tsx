import { ImageUtil } from '../../kit/image_util';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { useDevicesConnected } from './connected_devices';
import { DeviceManagerPage } from './device_manager_page';
import styles from './device_page.module.css';

/** The equipment tab: the connected accessories, or the invitation to add one. */
export function DevicePage() {
  if (!useDevicesConnected()) return <EmptyPage />;
  return (
    <div
      className={styles.page}
      style={{ backgroundImage: `url(${ImageUtil.loadPng('device_manager_head_bg')})` }}
    >
      <DeviceManagerPage />
    </div>
  );
}

const EmptyPage = () => (
  <main className={styles.empty}>
    <header>
      <img src={ImageUtil.loadPng('device_empty_bottom')} alt="" />
      <button type="button" aria-label={S.mine} onClick={() => void push('minePage')}>
        <img src={ImageUtil.loadPng('home_setting')} alt="" />
      </button>
    </header>
    <img className={styles.device} src={ImageUtil.loadGif('home_device')} alt="" />
    <button type="button" className={styles.add} onClick={() => void push('deviceConnectPage')}>
      {S.add_equipment}
    </button>
    <img className={styles.title} src={ImageUtil.loadPng('device_empty_title')} alt="" />
  </main>
);
