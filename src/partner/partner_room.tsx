import type { AccessoryRoom } from '../app/kit/accessory/accessory_room';
import { ProductCard } from '../app/kit/accessory/product_card';
import { useModel } from '../app/kit/change_notifier';
import { lazyPage } from '../app/kit/lazy_page';
import { push } from '../app/kit/navigation/navigation';
import { S } from '../app/text/s';
import { gamepadBleModel } from './gamepad_ble_model';
import type { KnownDevice } from './pad/devices';

const PrismoScreen = lazyPage(() => import('./home/prismo_screen'));
const PrismoDeviceConfig1s = lazyPage(() => import('./config/prismo_device_config1s'));
const PrismoLightConfig = lazyPage(() => import('./lights/prismo_light_config'));
const PrismoMacroConfig = lazyPage(() => import('./macros/prismo_macro_config'));
const PrismoDpiSetting = lazyPage(() => import('./home/prismo_dpi_setting'));
const DeviceInfo = lazyPage(() => import('./home/device_info'));
const PrismoInstructions = lazyPage(() => import('./home/prismo_instructions'));
const PrismoTest = lazyPage(() => import('./tools/prismo_test'));
const CalibrationMain = lazyPage(() => import('./tools/calibration_main'));

const routes = {
  prismoScreen: () => <PrismoScreen />,
  prismoLightConfig: () => <PrismoLightConfig />,
  prismoDeviceConfig1s: () => <PrismoDeviceConfig1s />,
  prismoMacroConfig: () => <PrismoMacroConfig />,
  prismoTest: () => <PrismoTest />,
  calibrationMain: () => <CalibrationMain />,
  prismoDpiSetting: () => <PrismoDpiSetting />,
  '/device_info': () => <DeviceInfo />,
  '/prismo_instructions': () => <PrismoInstructions />,
};
export type PartnerPage = keyof typeof routes;

const isConnected = () => gamepadBleModel().connectionState === 'connected';

function PartnerPadCard() {
  const { curDevice } = useModel(gamepadBleModel());
  if (!isConnected()) return null;
  const isGp71 = curDevice === 'devPrismo2';
  return (
    <ProductCard
      picture={isGp71 ? 'home_product_image_gp71' : 'home_product_image_gp72'}
      title={isGp71 ? S.gamepad_gp71 : S.gamepad_gp72}
      subtitle={S.vkGamepadName}
      onTap={() => void push('prismoScreen')}
    />
  );
}

const connect = (device: KnownDevice) => async () =>
  (await import('./connect_pad')).connectPad(device);

export const partnerRoom: AccessoryRoom<typeof routes> = {
  model: gamepadBleModel,
  isConnected,
  Card: PartnerPadCard,
  routes,
  group: 'gamepads',
  products: () => [
    {
      name: S.gamepad_gp72,
      picture: 'dev_gloam_heron',
      type: 4,
      isNew: true,
      connect: connect('devPrismo2Lite'),
    },
    {
      name: S.gamepad_gp71,
      picture: 'dev_prismo_pro',
      type: 3,
      connect: connect('devPrismo2'),
    },
  ],
};
