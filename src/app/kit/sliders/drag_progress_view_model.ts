import { between } from '../between';
import { ChangeNotifier } from '../change_notifier';
import { Log } from '../log';

const LONG_PRESS_MS = 500;
const REPEAT_MS = 100;

export const logDragProgress = (message: string) => Log.i('drag_progress', message);

/** A whole number from 0 to a limit, changed in steps that repeat while held, or by a drag. */
export class DragProgressViewModel extends ChangeNotifier {
  /** Where the cursor stands, from 0 to `maxProgress`. */
  position: number;
  /** Whether the last press was long enough to repeat, so that its end is no tap. */
  hasRepeated = false;
  /** Whether the plus button is repeating. */
  private rises = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    /** The chosen number. */
    public times: number,
    readonly maxProgress: number,
    public onChanged: (times: number) => void,
  ) {
    super();
    this.position = times;
  }

  step(by: number) {
    logDragProgress(`++++++++++${by > 0 ? '_increase' : '_decrease'}+++++++++`);
    this.times = between(0, this.times + by, this.maxProgress);
    this.position = this.times;
    this.notifyListeners();
    this.onChanged(this.times);
  }

  press(by: number) {
    this.release();
    this.hasRepeated = false;
    this.timer = setTimeout(() => {
      this.hasRepeated = true;
      this.rises = by > 0;
      if (this.rises) logDragProgress('++++++onLongPressStart+++++++++++');
      this.timer = setInterval(() => this.step(by), REPEAT_MS);
    }, LONG_PRESS_MS);
  }

  release() {
    clearTimeout(this.timer);
    if (this.rises) logDragProgress('++++++onLongPressEnd+++++++++++');
    this.rises = false;
  }

  /** The number follows the cursor; nobody is told of it before `drop`. */
  drag(position: number) {
    this.position = position;
    this.times = Math.trunc(position);
    this.notifyListeners();
  }

  drop() {
    this.onChanged(this.times);
  }

  dispose() {
    this.release();
  }
}
