import { SvgImage } from '../image_util';

/** A battery level in per cent as one of five icons; an unknown level (-1) looks nearly empty. */
export function BatteryWidgetIcon({ level }: { level: number }) {
  const shown = [20, 40, 60, 80].find((limit) => level <= limit) ?? 100;
  return <SvgImage name={`home_battery_${shown}`} alt={level < 0 ? '' : `${level}%`} />;
}
