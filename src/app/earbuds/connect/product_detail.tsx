import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { BatteryRing } from '../home/battery_ring';
import styles from './product_detail.module.css';

const picture = (name: string) => <img src={ImageUtil.loadPng(name)} alt="" />;

/** The earbuds and their case with the batteries and the kind of link that they advertise. */
export const ProductDetail = ({ device }: { device: BluetoothDeviceBean }) => (
  <div className={styles.detail}>
    {picture(device.is24G ? 'ek44_24g' : 'ek44_bluetooth_icon')}
    {picture('music_service_logo')}
    <figure>
      {picture('ek44_product_white')}
      <BatteryRing label="L" icon={picture('ek44_battery_left')} level={device.leftBattery} />
      <BatteryRing label="R" icon={picture('ek44_battery_right')} level={device.rightBattery} />
    </figure>
    <figure>
      {picture('ek44_box')}
      <BatteryRing
        label={S.course_touch_box}
        icon={picture('ek44_battery_box')}
        level={device.boxBattery}
      />
    </figure>
  </div>
);
