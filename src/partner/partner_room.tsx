import type { AccessoryRoom } from '../app/kit/accessory/accessory_room';
import { ProductCard } from '../app/kit/accessory/product_card';
import { useModel } from '../app/kit/change_notifier';
import { LaterPage, later } from '../app/kit/later_page';
import { openPage } from '../app/kit/navigation/navigation';
import { S } from '../app/text/s';
import { gamepadBleModel } from './gamepad_ble_model';

const routes = {
  '/prismo_instructions': later('/prismo_instructions'),
  '/device_info': later('/device_info'),
};

function PartnerPadCard() {
  const { connectionState } = useModel(gamepadBleModel());
  if (connectionState !== 'connected') return null;
  return (
    <ProductCard
      picture="home_product_image_gp72"
      title={S.gamepad_gp72}
      subtitle={S.vkGamepadName}
      onTap={() => void openPage(<LaterPage name="PrismoScreen" />)}
    />
  );
}

export const partnerRoom: AccessoryRoom<typeof routes> = {
  model: gamepadBleModel,
  isConnected: () => gamepadBleModel().connectionState === 'connected',
  Card: PartnerPadCard,
  routes,
  group: 'gamepads',
  products: () => [
    { name: 'Gloam Heron', picture: 'dev_gloam_heron', type: 4, isNew: true },
    { name: 'Moss Wraith', picture: 'dev_prismo_pro', type: 3 },
  ],
};
