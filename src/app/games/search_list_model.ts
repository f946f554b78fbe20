import { ChangeNotifier } from '../kit/change_notifier';

/** The search for games by name. */
export class SearchListModel extends ChangeNotifier {}
