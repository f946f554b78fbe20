import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import { lazyPage } from '../kit/lazy_page';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { CoolerCard } from './cooler_card';
import { coolerModel } from './cooler_model';
import { coolerTypes } from './cooler_types';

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
  Log.i('DeviceConnectPage', `COOLER: ${model.scanning}`);
  // A connected cooler can't be found again.
  if (model.isConnected && model.getVKDeviceType() === type) return push('coolerPage');
  return model.startScanCooler(type);
}

export const coolerRoom: AccessoryRoom<typeof routes> = {
  model: coolerModel,
  isConnected: () => coolerModel().isConnected,
  Card: CoolerCard,
  routes,
  group: 'coolers',
  products: () =>
    Array.from(coolerTypes, ([type, { productName, title, image, isNew }]) => ({
      type,
      name: (productName ?? title)(),
      picture: image,
      isNew,
      connect: () => connect(type),
    })),
};
