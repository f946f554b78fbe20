import { ChangeNotifier } from '../kit/change_notifier';
import { once } from '../kit/once';

/** The search for games by name. */
export class SearchListModel extends ChangeNotifier {}

export const searchListModel = once(() => new SearchListModel());
