import { CircleCheckBig } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { showErrorToast } from '../../kit/dialogs/toast';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { useClose } from '../../kit/navigation/navigation';
import { useResumed } from '../../kit/use_resumed';
import { S } from '../../text/s';
import styles from './activation.module.css';
import { useActivation } from './use_activation';

const ASSISTANT = 'varnelkite://wireless';

const log = (error: unknown) => Log.i('WirelessActivatorPage', error);

/** Leads through the activation with the assistant, an app of its own. Its texts are Chinese for everybody. */
export default function WirelessActivatorPage() {
  const close = useClose();
  const [hasAssistant, setHasAssistant] = useState(false);
  const { isSwitchAppServiceRunning: isActivated } = useActivation();
  /** In percent, while the assistant is on its way. */
  const [progress, setProgress] = useState<number>();
  const look = useCallback(() => {
    system.canOpen(ASSISTANT).then(setHasAssistant, log);
  }, []);
  useEffect(look, [look]);
  useResumed(look);

  const install = async () => {
    setProgress(0);
    try {
      const { installAssistant } = await import('./install_assistant');
      await installAssistant(setProgress);
    } catch (error) {
      log(error);
      showErrorToast('暂时无法下载');
    }
    setProgress(undefined);
    look();
  };

  const [label, onTap] = isActivated
    ? ['完成', () => close()]
    : hasAssistant
      ? ['去激活', () => void system.open(ASSISTANT).catch(log)]
      : ['安装 无线激活小助手', () => void install()];
  const isLoading = progress !== undefined && !hasAssistant && !isActivated;
  return (
    <main lang="zh-CN" className={styles.page}>
      <WhiteAppBar title="Varnel Kite游戏手柄无线激活" />
      {isActivated ? (
        <div className={styles.success}>
          <CircleCheckBig size={72} strokeWidth={1.25} color="var(--accent)" />
          <h2>{S.activateSuccess}</h2>
        </div>
      ) : (
        <div className={styles.guide}>
          <h2>下载无线激活小助手</h2>
          <p>{'1. 下载并安装“无线激活小助手”\n2. 在“无线激活小助手”中完成激活步骤'}</p>
        </div>
      )}
      {isLoading && <progress className={styles.progress} value={progress} max={100} />}
      <button type="button" className={styles.main} disabled={isLoading} onClick={onTap}>
        {isLoading ? '下载中' : label}
      </button>
    </main>
  );
}
