import { ChangeNotifier } from './change_notifier';

export const EQUIPMENT_TAB = 0;
export const MINE_TAB = 1;

/** The overlays know tabs that the shell no longer has; the last one stands for them. */
const tabs = new Map([
  ['home', EQUIPMENT_TAB],
  ['game', MINE_TAB],
  ['tool', MINE_TAB],
  ['forum', MINE_TAB],
  ['mine', MINE_TAB],
]);

/** The tab that an overlay's message asks for; the first one when it can't be read. */
export function tabOfMessage(message: string) {
  try {
    const { tab, tabLocation = tab } = JSON.parse(message);
    return tabs.get(tabLocation) ?? EQUIPMENT_TAB;
  } catch {
    return EQUIPMENT_TAB;
  }
}

/** What the main shell remembers for the whole run. */
class ToolHome extends ChangeNotifier {
  selectIndex = EQUIPMENT_TAB;
  isAgreePrivacy = false;
  /** What the keyboard's overlay last passed with its wish for a tab. */
  tabPageMessage = '';

  select(index: number) {
    this.selectIndex = index;
    this.notifyListeners();
  }

  selectFromMessage = () => this.select(tabOfMessage(this.tabPageMessage));
}

export const ToolHomeUtil = new ToolHome();
