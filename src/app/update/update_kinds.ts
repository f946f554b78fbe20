import { SingleMessageDialog } from '../kit/dialogs/single_message_dialog';
import { showToast } from '../kit/dialogs/toast';
import { S } from '../text/s';
import type { InstallationKind } from './installation';

/** How an accessory takes its firmware. */
interface UpdateKind extends InstallationKind {
  /** Says that the battery is too low. */
  tellLowBattery?(): void;
}

const texts = {
  prepare: 'preparing',
  download: 'downloading',
  start: 'otaInstall3',
  install: 'otaInstall4',
  succeed: 'updateSuccessed',
  fail: 'updateFailed',
  unknown: 'updateUnknown',
} as const;

const gameControls = {
  texts: {
    ...texts,
    prepare: 'otaDownloadContent',
    download: 'otaDownloadContent',
    miss: 'otaDownloadFail',
    fail: 'otaInstallFail',
  },
  keepsFile: true,
} as const;

const serialEarbuds = {
  texts: { ...texts, start: 'otaInstall4', fail: 'firmware_install_failed' },
  startsAfter: 1000,
  closesAfter: 1000,
  keepsFile: true,
} as const;

const lowEnergyEarbuds = {
  texts,
  file: 'update.ufw',
  closesAfter: 2000,
  closesAfterMiss: Number.POSITIVE_INFINITY,
  isClosable: true,
  waiting: 'updateWaiting',
  warning: 'keepEarbudsOn',
} as const;

const kinds = {
  cooler: { texts, file: 'cooler_firmware.bin', closesAfter: 2000 },
  headset: {
    texts: { ...texts, prepare: 'otaDownloadContent' },
    file: 'headset_firmware.bin',
    closesAfter: 1000,
    closesAfterMiss: 2000,
    tellLowBattery: () => showToast(S.batteryLow),
  },
  keyboard: {
    ...gameControls,
    file: 'keyboard_dfu.bin',
    closesAfter: 1000,
    closesAfterFailure: 2000,
  },
  gamepad: { ...gameControls, file: 'gamepad.bin', closesAfter: 2000 },
  ek38: { ...serialEarbuds, closesAfterMiss: Number.POSITIVE_INFINITY, isClosable: true },
  vu40: {
    ...serialEarbuds,
    texts: { ...serialEarbuds.texts, wait: 'preparing' },
    percentOf: (progress, hasFile) =>
      `${hasFile && Number.isInteger(progress) ? progress.toFixed(1) : progress}%`,
  },
  ek44: lowEnergyEarbuds,
  ek50: {
    ...lowEnergyEarbuds,
    tellLowBattery: () => SingleMessageDialog.showDialog('reminder', 'earbudsBelow55'),
  },
} satisfies Record<string, UpdateKind>;

export const updateKinds: Record<keyof typeof kinds, UpdateKind> = kinds;
