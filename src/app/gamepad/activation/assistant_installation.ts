import { ChangeNotifier } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { once } from '../../kit/once';
import { S } from '../../text/s';

/** The assistant's way to the phone, which goes on when the user leaves the page. */
class AssistantInstallation extends ChangeNotifier {
  /** In percent, while the assistant is on its way. */
  progress?: number;

  /** Does nothing while the assistant is on its way already. Never rejects. */
  async start() {
    if (this.progress !== undefined) return;
    this.show(0);
    try {
      const { installAssistant } = await import('./install_assistant');
      await installAssistant((percent) => this.show(percent));
    } catch (error) {
      Log.i('AssistantInstallation', error);
      showErrorToast(S.assistantUnavailable);
    }
    this.show(undefined);
  }

  private show(progress?: number) {
    this.progress = progress;
    this.notifyListeners();
  }
}

export const assistantInstallation = once(() => new AssistantInstallation());
