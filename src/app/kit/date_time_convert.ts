export const toMinutes = (milliseconds: number) => milliseconds / 1000 / 60;
export const toHours = (milliseconds: number) => toMinutes(milliseconds) / 60;
export const toDays = (milliseconds: number) => toHours(milliseconds) / 24;

/** How long ago a time was, in Chinese; the date when that is more than a week. */
export function dateTimeConvert(text: string) {
  // A date by itself would be read as one of Greenwich.
  const time = new Date(text.length === 10 ? `${text}T00:00` : text.replace(' ', 'T'));
  const age = Date.now() - time.getTime();
  if (Number.isNaN(age)) return text;
  if (age <= 0) return '1秒前';
  if (toMinutes(age) < 1) return `${Math.trunc(age / 1000)}秒前`;
  if (toHours(age) < 1) return `${Math.trunc(toMinutes(age))}分钟前`;
  if (toDays(age) < 1) return `${Math.trunc(toHours(age))}小时前`;
  if (toDays(age) < 8) return `${Math.trunc(toDays(age))}天前`;
  return `${time.getFullYear()}年${time.getMonth() + 1}月${time.getDate()}号`;
}
