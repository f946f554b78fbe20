import { type LightColor, lightColorOf } from '../../app/kit/colors/color';
import { type Colors, type LightData, MOST_COLORS, type Zone } from './light_data';

/** A colour's side and its place there. */
export interface Slot {
  zone: Zone;
  place: number;
}

const listOf = { left: 'leftList', right: 'rightList' } as const;
const RED = lightColorOf(0xff0000);

/** The colours of a light while it is edited. A colour that was taken away comes back with its place. */
export class EditedColors {
  private readonly held: Record<Zone, LightColor[]>;

  constructor({ leftList, rightList }: LightData) {
    this.held = { left: [...leftList], right: [...rightList] };
  }

  with(light: LightData, { zone, place }: Slot, color: LightColor): LightData {
    this.held[zone][place] = color;
    return { ...light, [listOf[zone]]: light[listOf[zone]].with(place, color) };
  }

  /** With one more colour on a side, if there is room, and the slot of that. */
  add(light: LightData, zone: Zone) {
    const colors = light[listOf[zone]];
    const place = colors.length;
    if (place === MOST_COLORS) return undefined;
    const color = this.held[zone][place] ?? RED;
    return this.changed(light, { zone, place }, [...colors, color]);
  }

  /** Without a side's last colour, unless it is the only one, and the slot of the one before. */
  remove(light: LightData, zone: Zone) {
    const colors = light[listOf[zone]].slice(0, -1);
    return colors.length
      ? this.changed(light, { zone, place: colors.length - 1 }, colors)
      : undefined;
  }

  private changed(light: LightData, slot: Slot, colors: Colors) {
    return { light: { ...light, [listOf[slot.zone]]: colors }, slot };
  }
}
