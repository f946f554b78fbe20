import { ChangeNotifier } from '../app/kit/change_notifier';

/** The partner pads' list of games. */
export class GameListProvider extends ChangeNotifier {}
