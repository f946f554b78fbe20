import { ChangeNotifier } from './change_notifier';
import { showToast } from './toast';

export type ViewState = 'idle' | 'busy' | 'error';
export type ViewStateErrorType = 'defaultError' | 'networkTimeOutError' | 'unauthorizedError';

export interface ViewStateError {
  errorType: ViewStateErrorType;
  /** For the user. */
  message: string;
  /** The failure as text. */
  errorMessage: string;
}

/** The base of models that load something: they are idle, busy or failed. */
export class ViewStateModel extends ChangeNotifier {
  private state: ViewState = 'idle';
  private disposed = false;
  viewStateError?: ViewStateError;

  get viewState() {
    return this.state;
  }
  set viewState(state: ViewState) {
    this.viewStateError = undefined;
    this.state = state;
    this.notifyListeners();
  }
  get isBusy() {
    return this.state === 'busy';
  }
  get isError() {
    return this.state === 'error';
  }

  setIdle() {
    this.viewState = 'idle';
  }
  setBusy() {
    this.viewState = 'busy';
  }
  setError(error: unknown) {
    this.state = 'error';
    this.viewStateError = {
      errorType: 'defaultError',
      message: String(error),
      errorMessage: String(error),
    };
    this.notifyListeners();
  }

  /** Tells the user why the last load failed, if it did. */
  showErrorMessage() {
    const error = this.viewStateError;
    if (error) showToast(error.message);
  }

  override notifyListeners() {
    if (!this.disposed) super.notifyListeners();
  }

  /** From here on nobody is told of changes. */
  dispose() {
    this.disposed = true;
  }
}
