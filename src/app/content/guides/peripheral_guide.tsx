import { CardsPage } from '../../kit/lists/cards_page';
import { MoreItemView } from '../../kit/lists/more_item_view';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { type MessageKey, S } from '../../text/s';
import { openGuide } from './open_guide';

const rows: [title: MessageKey, picture: string, kind: VKDeviceType][] = [
  ['gamepadRaiders', 'device_manager_left_gamepad_v3', 'GAME_PAD'],
  ['keyboardMouseRaiders', 'device_manager_keyboard', 'KEYBOARD'],
  ['coolerRaiders', 'device_manager_cooler', 'COOLER'],
  ['headsetRaiders', 'device_manager_earphone', 'HEADSET'],
];

/** The guides of all kinds of accessories. */
export default function PeripheralGuide() {
  return (
    <CardsPage title={S.peripheralGuide}>
      {rows.map(([title, picture, kind]) => (
        <MoreItemView
          key={kind}
          title={S[title]}
          icon={picture}
          fontSize={16}
          onTap={() => openGuide(kind)}
        />
      ))}
    </CardsPage>
  );
}
