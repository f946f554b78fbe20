import { CircleCheckBig } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { useModel } from '../../kit/change_notifier';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { useClose } from '../../kit/navigation/navigation';
import { useResumed } from '../../kit/use_resumed';
import { S } from '../../text/s';
import styles from './activation.module.css';
import { assistantInstallation } from './assistant_installation';
import { useActivation } from './use_activation';

const ASSISTANT = 'varnelkite://wireless';

const log = (error: unknown) => Log.i('WirelessActivatorPage', error);

/** Leads through the activation with the assistant, an app of its own. */
export default function WirelessActivatorPage() {
  const close = useClose();
  const [hasAssistant, setHasAssistant] = useState(false);
  const { isSwitchAppServiceRunning: isActivated } = useActivation();
  const installation = useModel(assistantInstallation());
  const { progress } = installation;
  const isComing = progress !== undefined;
  const look = useCallback(() => {
    system.canOpen(ASSISTANT).then(setHasAssistant, log);
  }, []);
  useEffect(() => {
    if (!isComing) look();
  }, [isComing, look]);
  useResumed(look);

  const [label, onTap] = isActivated
    ? [S.finish, () => close()]
    : hasAssistant
      ? [S.activatePermissionDialogContent4, () => void system.open(ASSISTANT).catch(log)]
      : [S.installAssistant, () => void installation.start()];
  const isLoading = isComing && !hasAssistant && !isActivated;
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.wirelessActivationTitle} />
      {isActivated ? (
        <div className={styles.success}>
          <CircleCheckBig size={72} strokeWidth={1.25} color="var(--accent)" />
          <h2>{S.activateSuccess}</h2>
        </div>
      ) : (
        <div className={styles.guide}>
          <h2>{S.downloadAssistant}</h2>
          <p>{S.assistantSteps}</p>
        </div>
      )}
      {isLoading && <progress className={styles.progress} value={progress} max={100} />}
      <button type="button" className={styles.main} disabled={isLoading} onClick={onTap}>
        {isLoading ? S.downloading.replace('...', '') : label}
      </button>
    </main>
  );
}
