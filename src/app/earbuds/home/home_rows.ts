import { showToast } from '../../kit/dialogs/toast';
import { push, type RouteName } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import type { UpdatableModel } from '../../update/device_texts';
import { checkEarbudsUpdate } from '../check_earbuds_update';
import type { BaseDeviceBean, EarbudsModel } from '../earbuds_model';
import type { TwsEarphoneDevice } from '../ek38/tws_earphone_device';
import type { HomeRow } from './earbud_home';
import { NO_VERSION } from './use_firmware_check';

/** A row that leads to a page. */
export const linkRow = (title: string, page: RouteName, value?: string): HomeRow => ({
  title,
  value,
  isLink: true,
  onTap: () => void push(page),
});

/** The language of the prompts. Earbuds that can't name their firmware have no page for them. */
export const promptRow = (page: RouteName, { version, voiceMode }: TwsEarphoneDevice): HomeRow => ({
  title: S.hint_sound,
  value: ['', S.chinese_language][voiceMode + 1] ?? S.english_language,
  isLink: true,
  onTap: () => version !== NO_VERSION && void push(page),
});

/** Tells whether any gesture does something; `none` is the code of those that don't. */
export const touchRow = (page: RouteName, codes: number[] | undefined, none: number) =>
  linkRow(
    S.touch_event,
    page,
    codes && (codes.some((code) => code !== none) ? S.editMacroOn : S.lightEffectColorMode8),
  );

/** The tutorial numbers the families by itself. */
export const tutorialRow = (family: number): HomeRow => ({
  title: S.operation_instruction,
  isLink: true,
  onTap: () => void push('twsEarphoneCourse', family),
});

/** The version of a firmware that stays. */
export const versionRow = (version: string): HomeRow => ({
  title: S.coolerFirmwareVersion,
  value: version,
  missing: '-',
  onTap: () => showToast(S.currentVersion),
});

/** Looks for an update unless one is on offer, and leads to it. */
export const firmwareRow = (
  model: EarbudsModel<BaseDeviceBean> & UpdatableModel,
  /** Whether the earbuds are fit for the update; it says so if not. */
  canInstall = () => true,
): HomeRow => ({
  ...versionRow(model.deviceBean.version),
  hasNews: model.hasNewFirmware,
  async onTap() {
    if (!model.hasNewFirmware) {
      if (model.deviceBean.version === NO_VERSION) return showToast(S.currentVersion);
      await checkEarbudsUpdate(model, { quiet: false, reminds: false });
    }
    if (!model.hasNewFirmware || !canInstall()) return;
    const { AppUpdateUtil } = await import('../../update/app_update_util');
    await AppUpdateUtil.checkPeripheralUpdate(model);
  },
});
