import { HttpError } from '../../plugins/http/http_error';
import { S } from '../text/s';
import { ChangeNotifier } from './change_notifier';
import { showToast } from './dialogs/toast';
import { Log } from './log';
import { UnAuthorizedException } from './un_authorized_exception';

export type ViewState = 'idle' | 'busy' | 'error';
export type ViewStateErrorType = 'defaultError' | 'networkTimeOutError' | 'unauthorizedError';

export interface ViewStateError {
  errorType: ViewStateErrorType;
  /** For the user. */
  message: string;
}

/** The base of models that load something: they are idle, busy or failed. */
export class ViewStateModel extends ChangeNotifier {
  viewState: ViewState = 'idle';
  /** Why the last load failed, while the state is `error`. */
  viewStateError?: ViewStateError;
  private disposed = false;

  get isBusy() {
    return this.viewState === 'busy';
  }
  get isError() {
    return this.viewState === 'error';
  }

  setIdle() {
    this.enter('idle');
  }
  setBusy() {
    this.enter('busy');
  }
  setError(failure: unknown) {
    Log.i('ViewStateModel', failure);
    this.enter('error', classify(failure));
  }

  /** Tells the user why the last load failed, if it did. */
  showErrorMessage() {
    const error = this.viewStateError;
    if (!error) return;
    showToast(error.errorType === 'networkTimeOutError' ? S.networkTrouble : error.message);
  }

  override notifyListeners() {
    if (!this.disposed) super.notifyListeners();
  }

  /** From here on nobody is told of changes. */
  dispose() {
    this.disposed = true;
  }

  private enter(state: ViewState, error?: ViewStateError) {
    this.viewState = state;
    this.viewStateError = error;
    this.notifyListeners();
  }
}

const unreachable = ['connectTimeout', 'receiveTimeout', 'connection'];

/** A failed request is judged by its cause, where it has one. */
function classify(failure: unknown): ViewStateError {
  const isRequest = failure instanceof HttpError;
  const cause = (isRequest && failure.cause) || failure;
  const message = cause instanceof Error ? cause.message || cause.name : String(cause);
  if (isRequest && unreachable.includes(failure.type))
    return { errorType: 'networkTimeOutError', message };
  if (cause instanceof UnAuthorizedException) return { errorType: 'unauthorizedError', message };
  return { errorType: 'defaultError', message };
}
