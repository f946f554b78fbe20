/** Puts the values in place of the text's "%s", in their order. */
export const format = (text: string, ...values: string[]) =>
  text.replaceAll('%s', (marker) => values.shift() ?? marker);
