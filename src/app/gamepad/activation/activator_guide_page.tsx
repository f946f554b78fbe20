import { CircleCheck, CircleCheckBig, CircleX, TriangleAlert } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { ask } from '../../kit/dialogs/ask';
import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { useBackHandler, useClose } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { showCalibration } from '../calibration_dialog_weight';
import styles from './activation.module.css';
import { activationModel } from './activation_model';
import { useActivation } from './use_activation';

/** Milliseconds until the service is first asked for, and then from one question to the next. */
const FIRST_CHECK = 2000;
const NEXT_CHECK = 1000;

const log = (error: unknown) => Log.i('ActivatorGuidePage', error);

/** Leads through the activation with the USB adapter. */
export default function ActivatorGuidePage() {
  const close = useClose();
  const { hasAdbPermission: isUsbDebugging } = useActivation();
  const [isChecking, setChecking] = useState(false);
  const [isActivated, setActivated] = useState(false);
  useEffect(() => {
    if (isChecking && !isActivated) return pollService(() => setActivated(true));
  }, [isChecking, isActivated]);

  const leave = useCallback(async () => {
    if (isActivated) return;
    const isStaying = await ask({
      title: 'activateDialogTitle',
      content: 'activateDialogContent',
      no: 'activateDialogCancel',
      yes: 'activateDialogFinish',
      height: 200,
    });
    if (isStaying === false) close();
  }, [isActivated, close]);
  useBackHandler(leave);

  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.activator} isShowBack={!isActivated} />
      {isActivated ? (
        <Success finish={close} />
      ) : (
        <>
          <div className={styles.guide}>
            <h2>{isChecking ? S.activateStep2Title : S.activateStep1Title}</h2>
            <p>
              {isChecking ? S.activateStep2Content : S.activateStep1Content}
              {!isChecking && (
                <>
                  <em>{S.activateStep1WarningForMi}</em>
                  {S.activateStep1WarningForMi2}
                </>
              )}
            </p>
            <img src={ImageUtil.loadPng(isChecking ? 'activator' : 'developer_options')} alt="" />
          </div>
          <div className={styles.state} role="status">
            {isChecking ? (
              S.activateChecking
            ) : (
              <>
                {isUsbDebugging ? (
                  <CircleCheck color="var(--accent-ink)" />
                ) : (
                  <CircleX color="var(--muted)" />
                )}
                <span>{isUsbDebugging ? S.usbDebuggingSuccess : S.usbDebuggingFail}</span>
                {isUsbDebugging ? (
                  <button type="button" data-main onClick={() => setChecking(true)}>
                    {S.next}
                  </button>
                ) : (
                  <button
                    type="button"
                    onClick={() => FloatingWindowGamePad.startDevelopmentSetting().catch(log)}
                  >
                    {S.usbDebuggingOpen}
                  </button>
                )}
              </>
            )}
          </div>
        </>
      )}
    </main>
  );
}

/** Starts the service unless it runs, and asks until it does. Returns what ends the asking. */
function pollService(onRunning: () => void) {
  const model = activationModel();
  let hasStarted = false;
  let hasEnded = false;
  let timer = setTimeout(check, FIRST_CHECK);
  async function check() {
    await model.read();
    if (hasEnded) return;
    if (model.isSwitchAppServiceRunning) return onRunning();
    if (!hasStarted) FloatingWindowGamePad.startSwitchAppService().catch(log);
    hasStarted = true;
    timer = setTimeout(check, NEXT_CHECK);
  }
  return () => {
    hasEnded = true;
    clearTimeout(timer);
  };
}

const Success = ({ finish }: { finish: () => void }) => (
  <>
    <div className={styles.success}>
      <CircleCheckBig size={72} strokeWidth={1.25} color="var(--accent)" />
      <h2>{S.activateSuccess}</h2>
      <section>
        <h3>
          <TriangleAlert size={18} />
          {S.activateWarningTitle}
        </h3>
        <p>
          {S.activateWarningContent}
          <strong>{S.activateWarningContent2}</strong>
          {S.activateWargingContent3}
          <strong>{S.gamepadCalibration}</strong>
          {S.activateWarningContent4}
        </p>
        <button type="button" onClick={showCalibration}>
          {S.setNow}
        </button>
      </section>
    </div>
    <button type="button" className={styles.main} onClick={() => finish()}>
      {S.finish}
    </button>
  </>
);
