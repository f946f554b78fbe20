import { ChangeNotifier } from '../kit/change_notifier';

/** The games that a gamepad or keyboard is used with. */
export class GameListModel extends ChangeNotifier {}
