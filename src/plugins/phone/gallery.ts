import { MethodChannel } from '../channel';

export type GalleryMethods = {
  /**
   * Lets the user pick a picture, and answers the path of a copy in the temporary folder, packed
   * with a quality of up to 100. Answers nothing if none is picked.
   */
  pickImage(options: { quality: number }): string | undefined;
};

const channel = new MethodChannel<GalleryMethods>('phone/gallery');

/** The user's own pictures. */
export const gallery = {
  pickImage: (quality: number) => channel.invoke('pickImage', { quality }),
};
