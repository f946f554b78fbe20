import { ChangeNotifier } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { type GameMapBt, isArea } from '../../stored_games/game_map_bt';

/** The button under the finger, told apart from the layout, which is not drawn anew for it. */
export class TouchedButton extends ChangeNotifier {
  button?: GameMapBt;
  isInDeleteArea = false;

  touch(button: GameMapBt) {
    this.button = button;
    this.notifyListeners();
  }

  moveIn(isInDeleteArea: boolean) {
    if (isInDeleteArea === this.isInDeleteArea) return;
    this.isInDeleteArea = isInDeleteArea;
    const place = isInDeleteArea ? 'mpBt is in deleteArea' : 'mpBt is not in deleteArea';
    Log.i('MappingWidget', place);
    this.notifyListeners();
  }

  release() {
    this.button = undefined;
    this.isInDeleteArea = false;
    this.notifyListeners();
  }

  get isDeletable() {
    return this.button !== undefined && !isArea(this.button);
  }
}
