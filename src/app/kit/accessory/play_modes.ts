import { S } from '../../text/s';

/** The tiles of a card on which games and music are two modes. */
export const gameAndMusicModes = () => [
  { modeName: S.headsetPlayGamingMode, modeIcon: 'device_manager_earphone_game_mode' },
  { modeName: S.headsetPlayMusicMode, modeIcon: 'device_manager_earphone_music_mode' },
];
