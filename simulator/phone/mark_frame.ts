/** Tells the browser's tools and `npm run bench` when the last frame went to an accessory. */
export function markFrame() {
  performance.clearMarks('frame');
  performance.mark('frame');
}
