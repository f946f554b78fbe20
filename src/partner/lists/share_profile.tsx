import { whileLoading } from '../../app/kit/dialogs/loading_dialog';
import { showErrorToast, showToast } from '../../app/kit/dialogs/toast';
import { showPopup, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { system } from '../../plugins/phone/system';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { CardButtons, DialogCard } from '../kit/dialog_card';
import { deviceName } from '../pad/definitions';
import type { Pad } from '../pad/pad';
import type { SharedProfile } from '../server/profile_entries';
import { type Answer, profilesOf } from '../server/profile_server';
import { dataOf } from './profile_list';
import styles from './share_profile.module.css';

/** Shows the code that the server gives a profile, for others to import it. */
export async function shareProfile(request: Promise<Answer<string>>) {
  const code = dataOf(await whileLoading(request));
  if (code) await showPopup(<ShareCodeDialog code={code} />).closed;
}

function ShareCodeDialog({ code }: { code: string }) {
  const close = useClose();
  const copy = async () => {
    await system.copyText(code);
    showToast(S.share_code_copy_in_clipboard);
    close();
  };
  return (
    <DialogCard title={S.share_code}>
      <output className={styles.code}>{code}</output>
      <CardButtons label={S.copy} onOk={() => void copy()} />
    </DialogCard>
  );
}

/** Asks for a code, and answers the profile behind it if that is of this type and fits the pad. */
export async function importProfile(pad: Pad, configType: number) {
  const entry = { title: () => S.share_title, label: () => S.enter_share_code };
  const code = await ChangeTimeDialog.askText(entry);
  if (!code) return undefined;
  const { data } = await whileLoading(profilesOf(pad).importShareCode(code));
  const fault = faultOf(pad, configType, data);
  if (fault) showErrorToast(S[fault]);
  return fault ? undefined : data;
}

function faultOf(pad: Pad, configType: number, shared?: SharedProfile) {
  if (shared?.configType !== configType || !shared.configJson) return 'profile_error';
  if (shared.deviceModel !== deviceName(pad.curDevice)) return 'share_code_model_error';
  if (shared.zkmVersion !== pad.zkmVersion) return 'share_code_firmware_version_error';
  return undefined;
}
