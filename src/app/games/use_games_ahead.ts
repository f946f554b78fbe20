import { useEffect } from 'preact/hooks';
import { Log } from '../kit/log';
import { DeviceHomePage } from './games_routes';

/** Milliseconds that an accessory has been connected for. Whatever else it brings comes first. */
const SETTLED = 500;

/** Brings an accessory's home and its games before the user opens it, which then takes no time. */
export function useGamesAhead(isConnected: boolean) {
  useEffect(() => {
    if (!isConnected) return;
    const timer = setTimeout(() => bringGames().catch((error) => Log.i('games', error)), SETTLED);
    return () => clearTimeout(timer);
  }, [isConnected]);
}

async function bringGames() {
  const [{ gameListModel }] = await Promise.all([
    import('./game_list_model'),
    DeviceHomePage.prepare(),
  ]);
  await gameListModel().load();
}
