import type { CSSProperties } from 'preact';
import { StorageManager } from './storage_manager';

/** The addresses of pictures by their names. All of them are drawn as SVG, also the moving ones. */
export const ImageUtil = {
  loadPng: (name: string) => `images/${name}.svg`,
  loadGif: (name: string) => `images/${name}.svg`,
  loadSvg: (name: string) => `svg/${name}.svg`,
  /** The overseas build has pictures of its own for some names. */
  getFlavorImgName: (name: string) =>
    StorageManager.appFlavor === 'oversea' ? `${name}_oversea` : name,
};

/** Pixels, or any length of CSS. */
type Length = number | string;

interface SvgImageProps {
  name: string;
  /** Draws the whole picture in this one colour. */
  color?: string;
  /** The side of its box, or width and height; without it the picture has its own size. */
  size?: Length | [width: Length, height: Length];
  fit?: 'contain' | 'cover';
  /** What a screen reader says; without it the picture is decoration. */
  alt?: string;
  className?: string;
}

export function SvgImage({
  name,
  color,
  size,
  fit = 'contain',
  alt = '',
  className,
}: SvgImageProps) {
  const src = ImageUtil.loadSvg(name);
  const [width, height] = Array.isArray(size) ? size : [size, size];
  const style: CSSProperties = { width, height, objectFit: fit };
  if (color) {
    // The picture itself moves out of its box and leaves the colour, cut to its outline.
    style.objectPosition = '-100vmax';
    style.background = color;
    // The name that web views before Chromium 120 know, too.
    style.WebkitMask = `url(${src}) center / ${fit} no-repeat`;
  }
  return <img src={src} alt={alt} className={className} style={style} />;
}
