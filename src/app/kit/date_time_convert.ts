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

/** How long ago a time was, in Chinese; the date when that is more than a week. */
export function dateTimeConvert(text: string) {
  const time = parse(text);
  const age = Date.now() - time.getTime();
  if (Number.isNaN(age)) return text;
  if (age <= 0) return '1秒前';
  if (toMinutes(age) < 1) return `${Math.trunc(age / 1000)}秒前`;
  if (toHours(age) < 1) return `${Math.trunc(toMinutes(age))}分钟前`;
  if (toDays(age) < 1) return `${Math.trunc(toHours(age))}小时前`;
  if (toDays(age) < 8) return `${Math.trunc(toDays(age))}天前`;
  return `${time.getFullYear()}年${time.getMonth() + 1}月${time.getDate()}号`;
}
