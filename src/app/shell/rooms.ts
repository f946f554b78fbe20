import { partnerRoom } from '../../partner/partner_room';
import { coolerRoom } from '../cooler/cooler_room';
import { ek38Room } from '../earbuds/ek38/ek38_room';
import { ek41Room } from '../earbuds/ek41/ek41_room';
import { ek44Room } from '../earbuds/ek44/ek44_room';
import { ek50Room } from '../earbuds/ek50/ek50_room';
import { vu40Room } from '../earbuds/vu40/vu40_room';
import { gamepadRoom } from '../gamepad/gamepad_room';
import { headsetRoom } from '../headset/headset_room';
import { keyboardRoom } from '../keyboard/keyboard_room';

/** Every kind of accessory, in the order of their cards on the equipment tab. */
export const rooms = [
  partnerRoom,
  gamepadRoom,
  ek41Room,
  ek44Room,
  ek50Room,
  ek38Room,
  vu40Room,
  keyboardRoom,
  coolerRoom,
  headsetRoom,
];
