import { Check, ChevronRight, X } from 'lucide-preact';
import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { permissions } from '../../../plugins/phone/permissions';
import { ask } from '../../kit/dialogs/ask';
import { Log } from '../../kit/log';
import { push, showSheet, useClose } from '../../kit/navigation/navigation';
import { StorageManager } from '../../kit/storage_manager';
import { S } from '../../text/s';
import { activationModel } from './activation_model';
import styles from './activator_permission_widget.module.css';
import { checkActivatorPermission } from './check_activator_permission';
import { useActivation } from './use_activation';

const OLDEST_FOR_ADAPTER = 10;
const OLDEST_FOR_WIRELESS = 11;

const log = (error: unknown) => Log.i('ActivatorPermission', error);

/** Leads the user to what the gamepad still needs on this phone. Answers whether that is nothing. */
export async function offerActivation() {
  const model = activationModel();
  await model.read();
  if (!model.isComplete) void showActivatorPermission();
  return model.isComplete;
}

export async function showActivatorPermission() {
  const end = await showSheet<'AndroidVersion'>(<ActivatorPermissionWidget />).closed;
  if (end === 'AndroidVersion')
    await ask({
      title: 'systemOsTitle',
      content: 'systemOsContent',
      yes: 'dialogFinishNote',
      height: 250,
    });
}

function ActivatorPermissionWidget() {
  const close = useClose<'AndroidVersion'>();
  const activation = useActivation();
  const release = Number.parseInt(StorageManager.release, 10);
  const isActivated = activation.isSwitchAppServiceRunning && activation.hasAdbPermission;

  const leaveFor = (page: 'wirelessActivatorPage' | 'activatorGuidePage') => {
    close();
    void push(page);
  };
  const useAdapter = async () => {
    if (release < OLDEST_FOR_ADAPTER) return close('AndroidVersion');
    const status = await permissions.status('storage');
    if (status === 'granted') {
      await FloatingWindowGamePad.pushFile({ isFirst: false });
      leaveFor('activatorGuidePage');
    } else if (status === 'denied' && (await permissions.shouldShowRationale('storage')))
      await checkActivatorPermission();
    else if (status === 'denied' || status === 'permanentlyDenied') {
      const isRead = await ask({ content: 'grantStoragePermission' });
      if (isRead) await FloatingWindow.gotoAppDetailSettings();
    }
  };

  return (
    <section className={styles.panel}>
      <header>
        <h2>{S.activatePermissionDialogTitle}</h2>
        <button type="button" aria-label={S.buttonCancel} onClick={() => close()}>
          <X />
        </button>
      </header>
      <Row
        title={S.activatePermissionDialogContent1}
        subtitle={S.activatePermissionDialogContent2}
        isDone={activation.hasFloatWindowPermission}
        button={S.usbDebuggingOpen}
        onTap={FloatingWindow.requestFloatWindowPermission}
      />
      {release >= OLDEST_FOR_WIRELESS && (
        <Row
          title={S.wirelessActivation}
          subtitle={S.wirelessActivationNote}
          isDone={isActivated}
          button={S.activatePermissionDialogContent4}
          onTap={async () => leaveFor('wirelessActivatorPage')}
        />
      )}
      <Row
        title={S.activator}
        subtitle={S.activatePermissionDialogContent3}
        isDone={isActivated}
        button={S.activatePermissionDialogContent4}
        onTap={useAdapter}
      />
    </section>
  );
}

interface RowProps {
  title: string;
  subtitle: string;
  isDone?: boolean;
  button: string;
  onTap: () => Promise<void>;
}

const Row = ({ title, subtitle, isDone, button, onTap }: RowProps) => (
  <div className={styles.row}>
    <p>
      <strong>{title}</strong>
      <small>{subtitle}</small>
    </p>
    {isDone ? (
      <Check color="var(--accent-ink)" aria-label={S.usbDebuggingSuccess} />
    ) : (
      <button type="button" aria-label={`${button} ${title}`} onClick={() => onTap().catch(log)}>
        <span>
          {button}
          <ChevronRight size={14} />
        </span>
      </button>
    )}
  </div>
);
