/** A text that an accessory tells, without the NULs and blanks that may stand behind it. */
export const withoutPadding = (text: string) => text.replaceAll('\0', '').trimEnd();
