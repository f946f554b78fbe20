import { SettingItemArrow } from '../kit/lists/setting_rows';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { push } from '../kit/navigation/navigation';
import { format } from '../text/format';
import { S } from '../text/s';
import styles from './mine_page.module.css';
import { useUpdateCheck } from './use_update_check';

export default function SettingPage() {
  const { isOffered, check } = useUpdateCheck();
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.keyboardSetting} />
      <div className={styles.rows}>
        <SettingItemArrow title={S.checkUpdateApp} showRedPoint={isOffered} onTap={check} />
        <SettingItemArrow
          title={format(S.aboutUs, S.appName)}
          onTap={() => void push('aboutPage')}
        />
      </div>
    </main>
  );
}
