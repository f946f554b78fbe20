import { deviceInfo } from '../../plugins/phone/device_info';
import { system } from '../../plugins/phone/system';
import { ask, type Question } from '../kit/dialogs/ask';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { whileLoading } from '../kit/dialogs/loading_dialog';
import { showErrorToast, showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { sheetsClosed, showSheet, useClose } from '../kit/navigation/navigation';
import { StorageManager } from '../kit/storage_manager';
import { format } from '../text/format';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import styles from './app_update_util.module.css';
import {
  modelToDeviceName,
  modelToDeviceUpgradeDescription,
  type UpdatableModel,
} from './device_texts';
import { isInstalling, placeOf, showDownloadInstall } from './download_install_dialog';
import { installApp } from './install_app';
import { updateKinds } from './update_kinds';

const FORCED = '*重要更新*';
const APP = 'app';
/** What is on offer on the screen, or waits for its turn: accessories by their models. */
const offered = new Set<typeof APP | UpdatableModel>();

/** Offers updates of the app and of the accessories. */
export const AppUpdateUtil = {
  /** The app's own update on offer, or nothing. */
  checkUpdateFromHome() {
    const target =
      StorageManager.appFlavor === 'oversea'
        ? 'android_oversea_version_info'
        : 'android_version_info';
    return NewUpgradeRepository.checkVersion(StorageManager.appVersion, target);
  },

  /**
   * What every "Check for updates" does: offers the app's own update, or says that there is none.
   * Answers whether there is one.
   */
  async checkUpdate() {
    try {
      const update = await whileLoading(AppUpdateUtil.checkUpdateFromHome());
      if (update) void AppUpdateUtil.showUpdateDialog(update);
      else showToast(S.currentVersion);
      return !!update;
    } catch (error) {
      Log.i('checkUpdate', error);
      showErrorToast(S.networkClickRetry);
      return false;
    }
  },

  /** Answers true for "Update", false for "Remind later", nothing when the sheet was dismissed. */
  async showUpdateDialog(update: CheckFirmwareUpdateData) {
    const { DstVersion = '', Description = '' } = update;
    const title = () => `${S.appUpdateTitle}${DstVersion}`;
    const answer = await askForUpdate(APP, title, Description, { textAlign: 'start' });
    if (answer?.accepted) void installApp(update);
    return answer?.accepted;
  },

  /** A tap on an accessory's firmware: looks for a new one unless one is known, and offers it. */
  async updateByHand(model: UpdatableModel, look: () => unknown) {
    if (!model.hasNewFirmware) await look();
    if (model.hasNewFirmware) await AppUpdateUtil.checkPeripheralUpdate(model);
  },

  /**
   * Reminds of an accessory's update and leads to its installation. Answers whether the user has seen
   * the reminder, or what stands in its way.
   */
  async checkPeripheralUpdate(model: UpdatableModel) {
    if (isInstalling(model)) {
      void showDownloadInstall(model);
      return true;
    }
    if (model.isCharged === false) {
      updateKinds[model.updateKind].tellLowBattery?.();
      return true;
    }
    const title = () => format(S.otaUpdateTitle, modelToDeviceName(model));
    const { updateData, address } = model;
    // Another accessory of its kind may have come meanwhile.
    const isWanted = () =>
      model.isConnected &&
      model.hasNewFirmware &&
      model.address === address &&
      placeOf(model.updateData) === placeOf(updateData);
    const description = modelToDeviceUpgradeDescription(model);
    const answer = await askForUpdate(model, title, description, { isWanted });
    if (answer?.accepted) await install(model, address);
    return !!answer;
  },
};

const mobileDataWarning: Question = {
  content: 'otaWifiContent',
  no: 'otaWifiCancel',
  yes: 'otaWifiFinish',
  height: 200,
};

/** Installs what was offered to the accessory with this address, if no other has come meanwhile. */
async function install(model: UpdatableModel, address?: string) {
  // A phone that can't tell it can still bring the firmware.
  const connectivity = await deviceInfo.connectivity().catch(String);
  Log.i('showRemindUpdateDialog', connectivity);
  if (connectivity === 'mobile' && !(await ask(mobileDataWarning, model))) return;
  if (model.address === address) void showDownloadInstall(model);
}

interface Offer {
  textAlign?: 'start';
  /** Is asked when the offer's turn has come. */
  isWanted?: () => boolean;
}

/**
 * Offers come by themselves, so they wait until no other sheet is open; the same one is made once at
 * a time. A forced update can only be taken, or the app left. Answers nothing when the offer was not
 * made.
 */
async function askForUpdate(
  subject: typeof APP | UpdatableModel,
  title: () => string,
  description: string,
  { textAlign, isWanted = () => true }: Offer,
) {
  if (offered.has(subject)) return undefined;
  offered.add(subject);
  await sheetsClosed();
  const forced = description.includes(FORCED);
  const sheet = <UpdateSheet {...{ title, description, textAlign, forced }} />;
  const options = { dismissible: !forced, subject: subject === APP ? undefined : subject };
  const answer = isWanted()
    ? { accepted: await showSheet<boolean>(sheet, options).closed }
    : undefined;
  offered.delete(subject);
  if (forced && answer?.accepted === false) await system.exit(0);
  return answer;
}

interface UpdateSheetProps {
  title: () => string;
  description: string;
  textAlign?: 'start';
  forced: boolean;
}

/** Comes unasked, so it fills the screen: a tap that was meant for the page below closes nothing. */
function UpdateSheet({ title, description, textAlign, forced }: UpdateSheetProps) {
  const close = useClose<boolean>();
  return (
    <div className={styles.screen}>
      <BasicDialogWidget
        height={250}
        marginLR={0}
        title={title()}
        content={
          <p className={styles.description} style={{ textAlign }}>
            {description}
          </p>
        }
        buttons={
          <DialogButtons
            cancel={{ label: forced ? S.refuse : S.appUpdateCancel, onTap: () => close(false) }}
            confirm={{ label: S.appUpdateFinish, onTap: () => close(true) }}
          />
        }
      />
    </div>
  );
}
