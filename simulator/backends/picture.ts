/** A small picture of a character on a coloured ground, as an address. */
export const picture = (character: string, hue: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
      <rect width="96" height="96" fill="hsl(${hue} 55% 45%)"/>
      <text x="48" y="64" font-size="46" fill="#fff" text-anchor="middle">${character}</text>
    </svg>`,
  )}`;
