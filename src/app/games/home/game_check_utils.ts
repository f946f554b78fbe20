import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { ask } from '../../kit/dialogs/ask';
import { Log } from '../../kit/log';
import type { MessageKey } from '../../text/s';

interface WindowPermission {
  /** In the log. */
  type: number;
  title: MessageKey;
  content: MessageKey;
  isGranted(): Promise<boolean>;
  request(): Promise<void>;
}

/** What the phone must allow before games can be played with keys over them, in this order. */
const windowPermissions: WindowPermission[] = [
  {
    type: 2,
    title: 'requestFloatingPermission',
    content: 'requestFloatingPermissionSummary',
    isGranted: FloatingWindow.checkFloatWindowPermission,
    request: FloatingWindow.requestFloatWindowPermission,
  },
  {
    type: 1,
    title: 'requestBgStartPermissionTitle',
    content: 'requestBgStartPermissionContent',
    isGranted: FloatingWindow.checkBackgroundStartPermission,
    request: FloatingWindow.requestBackgroundStartPermission,
  },
];

export const GameCheckUtils = {
  /** Leads the user to the first permission that is missing. Answers whether none is. */
  async checkPermission() {
    Log.i('GameCheckUtils', 'checkPermission');
    for (const permission of windowPermissions) {
      if ((await permission.isGranted()) === true) continue;
      Log.i('GameCheckUtils', `show request permission dialog[${permission.type}]`);
      void offerSettings(permission);
      return false;
    }
    return true;
  },
};

async function offerSettings({ title, content, request }: WindowPermission) {
  const isWanted = await ask({ title, content, no: 'buttonCancel', yes: 'keyboardSetting' });
  if (isWanted) request().catch((error) => Log.i('GameCheckUtils', error));
}
