import { useEffect } from 'preact/hooks';
import { ImageUtil } from '../kit/image_util';
import { restart } from '../kit/navigation/navigation';

const SHOWN_MS = 500;

/** The launch picture, which gives way to the main shell. */
export function SplashPage() {
  useEffect(() => {
    const timer = setTimeout(() => restart('toolHomePage'), SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  const picture = ImageUtil.loadPng('launch_image');
  return <img src={picture} alt="" style={{ width: '100%', height: '100%', objectFit: 'cover' }} />;
}
