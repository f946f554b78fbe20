import { useEffect } from 'preact/hooks';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { DeviceHomePage } from '../../games/games_routes';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { useStore } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { onAnyChange } from './connected_devices';

/** Milliseconds that an accessory has been connected for. Whatever else it brings comes first. */
const SETTLED = 500;

/** Whether there is something that games are played with. */
const canPlay = () => gamepadModel().isConnected || keyboardModel().isConnected;

/** Brings an accessory's home and its games before the user opens it, which then takes no time. */
export function useGamesAhead() {
  const isReady = useStore(onAnyChange, canPlay);
  useEffect(() => {
    if (!isReady) return;
    const timer = setTimeout(() => bringGames().catch((error) => Log.i('games', error)), SETTLED);
    return () => clearTimeout(timer);
  }, [isReady]);
}

async function bringGames() {
  const [{ gameListModel }] = await Promise.all([
    import('../../games/game_list_model'),
    DeviceHomePage.prepare(),
  ]);
  await gameListModel().load();
}
