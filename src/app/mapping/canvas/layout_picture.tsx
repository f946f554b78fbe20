import { useEffect, useState } from 'preact/hooks';
import { files } from '../../../plugins/phone/files';
import { ImageUtil } from '../../kit/image_util';
import { Log } from '../../kit/log';

interface LayoutPictureProps {
  /** A picture of the app ("images/…"), or the name of one that the user added. */
  path: string;
  className?: string;
}

/** What a layout lies on. The usual picture stands in for one that is lost. */
export function LayoutPicture({ path, className }: LayoutPictureProps) {
  const [, known] = /images\/(.*)\.\w+$/.exec(path) ?? [];
  const own = useOwnPicture(known ? undefined : path);
  const src = known ? ImageUtil.loadPng(known) : own;
  return src ? <img className={className} src={src} alt="" /> : null;
}

function useOwnPicture(name?: string) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!name) return;
    let made: string | undefined;
    let isWanted = true;
    const show = (bytes: Uint8Array) => {
      if (!isWanted) return;
      made = URL.createObjectURL(new Blob([bytes.slice()]));
      setAddress(made);
    };
    readPicture(name).then(show, (error) => {
      Log.i('LayoutPicture', error);
      if (isWanted) setAddress(ImageUtil.loadPng('gamebg'));
    });
    return () => {
      isWanted = false;
      if (made) URL.revokeObjectURL(made);
    };
  }, [name]);
  return address;
}

const readPicture = async (name: string) =>
  files.read(`${await files.documentsDirectory()}/${name}`);
