import { useCallback } from 'preact/hooks';
import { Spinner } from '../kit/buttons/spinner';
import { useModel } from '../kit/change_notifier';
import { showSheet, useBackHandler, useClose, useDismissible } from '../kit/navigation/navigation';
import { keepRunning } from '../kit/newer_build';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { UpdatableModel } from './device_texts';
import styles from './download_install_dialog.module.css';
import { Installation, pathOf, Refusal, type Task } from './installation';
import { updateKinds } from './update_kinds';

/** There is more to read then. */
const CLOSES_UNKNOWN_AFTER = 6000;

/** What is on its way into an accessory, by the accessory's model. */
const running = new Map<object, Installation>();

export const isInstalling = (model: object) => running.has(model);

/** Where an offer's file lies. Each answer of the services may sign its address anew. */
export const placeOf = (offer?: CheckFirmwareUpdateData) => offer?.FileUrl?.split('?')[0];

/** Installs the firmware on offer. */
export function showDownloadInstall(model: UpdatableModel) {
  const { updateKind, updateData: file = {}, address } = model;
  return showInstallation(model, {
    kind: updateKinds[updateKind],
    file,
    async install(path, onProgress) {
      // Another accessory of its kind may have come meanwhile.
      if (!model.isConnected || model.address !== address) throw new Refusal('notConnected');
      const isOffered = model.hasNewFirmware && placeOf(model.updateData) === placeOf(file);
      return isOffered && model.startOta(path, onProgress);
    },
  });
}

/**
 * Carries a task out under a sheet that closes at the end. While something else is on its way into
 * the accessory, that is shown instead. Answers whether the accessory has taken the task's file.
 */
export async function showInstallation(
  accessory: { readonly isConnected: boolean },
  task: Task,
): Promise<boolean> {
  const installation = running.get(accessory) ?? begin(accessory, task);
  const sheet = showSheet(<DownloadInstallDialog installation={installation} />, {
    dismissible: false,
  });
  installation.isWatched = true;
  void sheet.closed.then(() => {
    installation.isWatched = false;
  });
  const isTaken = await installation.end;
  const { hasFile, task: shown } = installation;
  const { closesAfter, closesAfterFailure = closesAfter } = shown.kind;
  const { closesAfterMiss = closesAfterFailure } = shown.kind;
  const times = {
    true: closesAfter,
    false: hasFile ? closesAfterFailure : closesAfterMiss,
    undefined: CLOSES_UNKNOWN_AFTER,
  };
  const time = times[`${isTaken}`];
  if (Number.isFinite(time)) setTimeout(sheet.close, time);
  return shown === task && isTaken === true;
}

function begin(accessory: { readonly isConnected: boolean }, task: Task) {
  const path = pathOf(task);
  const earlier = [...running.values()].findLast((other) => pathOf(other.task) === path);
  const installation = new Installation(accessory, task, earlier?.end);
  running.set(accessory, installation);
  const mayRestart = keepRunning();
  void installation.end.then(() => {
    running.delete(accessory);
    mayRestart();
  });
  return installation;
}

function DownloadInstallDialog({ installation }: { installation: Installation }) {
  const { task, hasFile, isOver, isWaiting, progress } = useModel(installation);
  const { titles, isClosable } = task.kind;
  const close = useClose();
  const mayClose = isClosable || isOver;
  useBackHandler(useCallback(() => mayClose && close(), [mayClose, close]));
  useDismissible(isOver);
  const title = titles?.[hasFile ? 1 : 0];
  return (
    <section className={styles.sheet}>
      {title && <h2>{S[title]}</h2>}
      <p role="status">{textOf(installation)}</p>
      <span className={styles.percent}>{isWaiting ? <Spinner /> : percentOf(installation)}</span>
      <progress value={progress} max={100} aria-label={S.coolerFirmwareVersion} />
    </section>
  );
}

export const percentOf = ({ task, hasFile, progress }: Installation) =>
  task.kind.percentOf?.(progress, hasFile) ?? `${progress}%`;

export function textOf({ task, step, hasFile, isWaiting }: Installation) {
  const { texts, waiting, warning } = task.kind;
  if (isWaiting && waiting) return S[waiting];
  const key = texts[step];
  const text = key ? S[key] : '';
  return hasFile && warning ? text.replaceAll('...', '') + S[warning] : text;
}
