import { DeviceKind, Util } from '../kit/util';

interface Cooler {
  deviceName: string;
  fanMode: number;
}

/** What each tile of a cooler's card stands for. */
const fanModes: Record<number, number[]> = {
  [DeviceKind.gripfrost3Pro]: [91, 50, 250],
  [DeviceKind.chillvane3Pro]: [80, 250],
  [DeviceKind.chillvane4Pro]: [45, 20, 250],
  [DeviceKind.gripfrost4Pro]: [45, 20, 250],
};
const otherFanModes = [250, 45, 20];

const fanModesOf = ({ deviceName }: Cooler) =>
  fanModes[Util.getVKDeviceType(deviceName)] ?? otherFanModes;

/** Fan modes that no tile stands for belong to the first. */
export const selectedTile = (cooler: Cooler) =>
  Math.max(0, fanModesOf(cooler).indexOf(cooler.fanMode));

/** What a tap on a tile sets; nothing when there is nothing to change. */
export function fanModeToSend(cooler: Cooler, tile: number) {
  const keepsSelected = Util.getVKDeviceType(cooler.deviceName) === DeviceKind.chillvane3Pro;
  if (keepsSelected && tile === selectedTile(cooler)) return undefined;
  return fanModesOf(cooler)[tile];
}
