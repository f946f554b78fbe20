import type { CSSProperties } from 'react';
import { StorageManager } from '../shell/storage_manager';

export const ImageUtil = {
  loadPng: (name: string) => `images/${name}.svg`,
  loadGif: (name: string) => `images/${name}.svg`,
  loadSvg: (name: string) => `svg/${name}.svg`,
  /** The overseas build has pictures of its own for some names. */
  getFlavorImgName: (name: string) =>
    StorageManager.appFlavor === 'oversea' ? `${name}_oversea` : name,
};

interface SvgImageProps {
  name: string;
  /** Drawn in this colour alone. */
  color?: string;
  /** The side of its box, or width and height; without it the picture has its own size. */
  size?: Length | [width: Length, height: Length];
  fit?: 'contain' | 'cover' | 'fill' | 'none' | 'scale-down';
  /** What a screen reader says; without it the picture is decoration. */
  alt?: string;
  className?: string;
}

/** Pixels, or any length of CSS. */
type Length = number | string;

export function SvgImage({ name, color, size, fit, alt = '', className }: SvgImageProps) {
  const [width, height] = Array.isArray(size) ? size : [size, size];
  const style: CSSProperties = { width, height, objectFit: fit ?? 'contain' };
  return (
    <img
      src={ImageUtil.loadSvg(name)}
      alt={alt}
      className={className}
      style={style}
      color={color}
    />
  );
}
