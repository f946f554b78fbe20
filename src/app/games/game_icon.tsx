import { useState } from 'preact/hooks';
import { ImageUtil } from '../kit/image_util';
import type { GameListBean } from '../stored_games/rows';

type Picture = Pick<GameListBean, 'appFlag' | 'appIcon'>;

const addressOf = ({ appFlag, appIcon }: Picture) => {
  if (appFlag === 1) return appIcon;
  if (appFlag !== 0) return `data:image/png;base64,${appIcon}`;
  return ImageUtil.loadPng(appIcon.replace(/^.*\/|\.\w+$/g, ''));
};

/** A game's picture, or one for all games whose own can't be shown. */
export function GameIcon({ game, size }: { game: Picture; size: number }) {
  const [broken, setBroken] = useState('');
  const address = addressOf(game);
  return (
    <img
      src={address === broken ? ImageUtil.loadPng('default_icon') : address}
      onError={() => setBroken(address)}
      alt=""
      style={{ flex: 'none', width: size, height: size, borderRadius: '22%', objectFit: 'cover' }}
    />
  );
}
