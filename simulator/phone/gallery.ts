/*
 * Lets the user choose an image in the browser, re-encodes it as JPEG and stores it in the
 * temporary folder, whose path goes back to the app. A cancelled choice yields undefined and
 * leaves the disk untouched.
 */
import type { GalleryMethods } from '../../src/plugins/phone/gallery';
import type { SimulatedPhone } from './simulated_phone';

/** The pictures of the machine that the phone runs on. */
export function serveGallery(phone: SimulatedPhone) {
  phone.serve<GalleryMethods>('phone/gallery', {
    async pickImage({ quality }) {
      const file = await pickFile();
      if (!file) return undefined;
      const path = `/temporary/${file.name}`;
      // The app counts quality up to 100 and the canvas up to 1, so 80 becomes 0.8.
      const bytes = await pack(file, quality / 100);
      await phone.disk.change(path, () => bytes);
      return path;
    },
  });
}

const pickFile = () =>
  new Promise<File | undefined>((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept: 'image/*' });
    input.onchange = () => resolve(input.files?.[0]);
    // Without this a dismissed dialog would leave the promise pending and the app's call
    // unanswered.
    input.oncancel = () => resolve(undefined);
    input.click();
  });

async function pack(file: File, quality: number) {
  const picture = await createImageBitmap(file);
  const canvas = new OffscreenCanvas(picture.width, picture.height);
  canvas.getContext('2d')?.drawImage(picture, 0, 0);
  const packed = await canvas.convertToBlob({ type: 'image/jpeg', quality });
  return new Uint8Array(await packed.arrayBuffer());
}
