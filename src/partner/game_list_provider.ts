import { ChangeNotifier } from '../app/kit/change_notifier';
import { once } from '../app/kit/once';

/** The partner pads' list of games. */
export class GameListProvider extends ChangeNotifier {}

export const gamePadProvider = once(() => new GameListProvider());
