import type { AccessoryRoom, Product } from '../kit/accessory/accessory_room';
import { lazyPage } from '../kit/lazy_page';
import { push } from '../kit/navigation/navigation';
import { DeviceKind } from '../kit/util';
import { S } from '../text/s';
import { CoolerCard } from './cooler_card';
import { coolerModel } from './cooler_model';

const CoolerWidget = lazyPage(() => import('./home/cooler_widget'));
const CoolerTimeOffPage = lazyPage(() => import('./time_off/cooler_time_off_page'));
const CoolerLightWidget = lazyPage(() => import('./light/pages/cooler_light_widget'));
const CoolerLightCL53Widget = lazyPage(() => import('./light/pages/cooler_light_cl53_widget'));
const CoolerLightCL6ProWidget = lazyPage(() => import('./light/pages/cooler_light_cl6_pro_widget'));

const routes = {
  coolerPage: () => <CoolerWidget />,
  coolerLightPage: () => <CoolerLightWidget />,
  coolerLightPageCL53: () => <CoolerLightCL53Widget />,
  coolerLightPageCL6Pro: () => <CoolerLightCL6ProWidget />,
  coolerTimeOffPage: () => <CoolerTimeOffPage />,
};

function connect(type: number) {
  const model = coolerModel();
  // A connected cooler can't be found again.
  if (model.isConnected && model.getVKDeviceType() === type) return push('coolerPage');
  return model.startScanCooler(type);
}

const product = (type: number, name: string, picture: string): Product => ({
  type,
  name,
  picture,
  isNew: type >= DeviceKind.chillvane4Pro,
  connect: () => connect(type),
});

export const coolerRoom: AccessoryRoom<typeof routes> = {
  model: coolerModel,
  isConnected: () => coolerModel().isConnected,
  Card: CoolerCard,
  routes,
  group: 'coolers',
  products: () => [
    product(DeviceKind.gripfrost4Pro, S.cooler_dov_4_pro_name, 'cooler_dov_4pro_bg'),
    product(DeviceKind.chillvane4Pro, S.cooler_lite_4_pro_name, 'cooler_4pro_bg'),
    product(DeviceKind.gripfrost3Pro, S.cooler_4_pro_name, 'cooler_dov_3pro_bg'),
    product(DeviceKind.chillvane3Pro, S.cooler_3_pro_name, 'cooler_3pro_bg'),
    product(DeviceKind.chillvane2Pro, S.aiCoolerKuangTitle, 'device_manager_cooler_ai'),
    product(DeviceKind.chillvanePro, S.coolerConnectTitle, 'device_manager_cooler'),
  ],
};
