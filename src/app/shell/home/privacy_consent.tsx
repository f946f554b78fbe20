import { useCallback, useRef, useState } from 'preact/hooks';
import { checkActivatorPermission } from '../../gamepad/activation/check_activator_permission';
import { RoundCheckBox } from '../../kit/buttons/round_check_box';
import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { Log } from '../../kit/log';
import { push, useBackHandler, useClose } from '../../kit/navigation/navigation';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { EQUIPMENT_TAB, ToolHomeUtil } from '../../kit/tool_home_util';
import { S } from '../../text/s';
import { DeviceUtil } from '../start_up/device_util';
import { AppConfigUtils } from './app_config_utils';
import styles from './privacy_consent.module.css';

/** Keeps a fresh consent and does what had to wait for it. */
function recordConsent() {
  const log = (error: unknown) => Log.i('PrivacyConsent', error);
  checkActivatorPermission().catch(log);
  void SpUtil.putBool('agree_privacy_policy', true);
  void SpUtil.putInt('sp_privacy_version', 1);
  DeviceUtil.setDeviceIdLocal(StorageManager.deviceId);
  ToolHomeUtil.isAgreePrivacy = true;
  ToolHomeUtil.select(EQUIPMENT_TAB);
  AppConfigUtils.initAccountConfig().catch(log);
}

/** The privacy terms. The sheet is closed with whether the user agreed. */
export default function PrivacyConsent() {
  const [privacyChecked, setPrivacyChecked] = useState(false);
  const row = useRef<HTMLDivElement>(null);
  const close = useClose<boolean>();
  const refuse = useCallback(() => close(false), [close]);
  useBackHandler(refuse);

  const agree = () => {
    if (!privacyChecked) {
      row.current?.animate(headShake, 1000);
      // Whoever doesn't see that is told which box it is.
      row.current?.querySelector('input')?.focus();
      return;
    }
    recordConsent();
    close(true);
  };
  const document = (address: string, title: string) => (
    <a
      href={address}
      onClick={(event) => {
        event.preventDefault();
        void push('statementPage', address, title);
      }}
    >
      {title}
    </a>
  );

  return (
    <BasicDialogWidget
      height={500}
      marginLR={0}
      title={S.privacyTermsUpdate}
      content={
        <div className={styles.notice}>
          {S.privacyContent.split('\n\n').map((paragraph) => (
            <p key={paragraph}>{paragraph.trim()}</p>
          ))}
        </div>
      }
      summary={
        <div ref={row} className={styles.consent}>
          <RoundCheckBox value={privacyChecked} onChanged={setPrivacyChecked}>
            {S.privacySummary} {document(S.UserAgreement_url, S.UserAgreementContent)} {S.and}{' '}
            {document(S.privacyStatementUrl, S.PrivacyPolicy)}
          </RoundCheckBox>
        </div>
      }
      buttons={
        <DialogButtons
          cancel={{ label: S.refuse, onTap: refuse }}
          confirm={{ label: S.agree, onTap: agree }}
        />
      }
    />
  );
}

const headShake: Keyframe[] = [0, -6, 5, -3, 2, 0].map((x) => ({ translate: `${x}px` }));
