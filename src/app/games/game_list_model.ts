import { ChangeNotifier } from '../kit/change_notifier';
import { once } from '../kit/once';

/** The games that a gamepad or keyboard is used with. */
export class GameListModel extends ChangeNotifier {}

export const gameListModel = once(() => new GameListModel());
