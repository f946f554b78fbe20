import { appLocale } from './locale';

export const toMinutes = (milliseconds: number) => milliseconds / 1000 / 60;
export const toHours = (milliseconds: number) => toMinutes(milliseconds) / 60;
export const toDays = (milliseconds: number) => toHours(milliseconds) / 24;

/** A date as ISO 8601 writes it, maybe with a time and a zone; the signs between may be missing. */
const written =
  /^(\d{4})-?(\d\d)-?(\d\d)(?:[ T](\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,](\d+))?)?)?(?: ?(Z|[+-]\d\d)(?::?(\d\d))?)?)?$/i;

/** The time that a text names, of the phone's own zone where it names none. */
function parse(text: string) {
  const [, year, month, day, ...rest] = written.exec(text) ?? [];
  const [hour = '00', minute = '00', second = '00', fraction = '', zone, zoneMinute = '00'] = rest;
  const milliseconds = fraction.slice(0, 3).padEnd(3, '0');
  const time = `${year}-${month}-${day}T${hour}:${minute}:${second}.${milliseconds}`;
  return new Date(time + (zone ? `${zone.replace(/z/i, '+00')}:${zoneMinute}` : ''));
}

/** How long ago a time was; the date when that is more than a week. */
export function dateTimeConvert(text: string) {
  const time = parse(text);
  const age = Date.now() - time.getTime();
  if (Number.isNaN(age)) return text;
  const { lang } = appLocale;
  const ago = (count: number, unit: Intl.RelativeTimeFormatUnit) =>
    new Intl.RelativeTimeFormat(lang, { style: 'short' }).format(-Math.trunc(count), unit);
  if (age <= 0) return ago(1, 'second');
  if (toMinutes(age) < 1) return ago(age / 1000, 'second');
  if (toHours(age) < 1) return ago(toMinutes(age), 'minute');
  if (toDays(age) < 1) return ago(toHours(age), 'hour');
  if (toDays(age) < 8) return ago(toDays(age), 'day');
  const date = new Intl.DateTimeFormat(lang, { dateStyle: 'medium' }).format(time);
  return lang === 'zh-CN' ? date.replace('日', '号') : date;
}
