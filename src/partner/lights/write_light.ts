import { frameOf } from '../../app/bluetooth/packets';
import type { Pad } from '../pad/pad';
import { Command } from '../pad/pad_frames';
import { colorsOf, type LightData, type Zone } from './light_data';

const zones: Record<Zone, number> = { left: 1, right: 2 };
/** So many colours fit a single frame. */
const FEW = 2;

/** What the pad takes for one of its sides. It wants to know how slow a light is, not how fast. */
export function lightPayload(light: LightData, zone: Zone) {
  const slowness = Math.trunc((255 - light.speed) / 10) + 10;
  const colors = colorsOf(light, zone).flatMap(({ red, green, blue }) => [red, green, blue]);
  return [0, 0, 0, zones[zone], light.mode, 0, slowness, light.bright, 0xff, ...colors];
}

async function writeLightConfig(pad: Pad, light: LightData, zone: Zone) {
  const payload = lightPayload(light, zone);
  if (colorsOf(light, zone).length <= FEW) await pad.write(frameOf(Command.light, payload));
  else await pad.sendInPackets(Command.light, payload);
}

/**
 * Lets the pad show a light, after those that are on their way; of quick changes only the newest is
 * sure to be shown. Whether the pad `keeps` it matters when it is switched off. Fails when the pad
 * doesn't take it at once.
 */
export const showLight = (pad: Pad, light: LightData, { keeps = false } = {}) =>
  pad.untilTaken(Command.light, async () => {
    await writeLightConfig(pad, light, 'left');
    await writeLightConfig(pad, light, 'right');
    if (keeps) await pad.writeDevice();
  });
