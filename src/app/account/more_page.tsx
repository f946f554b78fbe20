import { system } from '../../plugins/phone/system';
import { MoreItemView, MoreLineView } from '../kit/lists/more_item_view';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { push } from '../kit/navigation/navigation';
import { format } from '../text/format';
import { S } from '../text/s';
import styles from './more_page.module.css';
import { useUpdateCheck } from './use_update_check';

/** Guides, news and help, and the app's own pages. */
export default function MorePage({ updateOffered }: { updateOffered: boolean }) {
  const { isOffered, check } = useUpdateCheck(updateOffered);
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.moreTitle} />
      <div className={styles.list}>
        <MoreItemView title={S.peripheralGuide} onTap={() => void push('peripheralGuide')} />
        <MoreItemView
          title={S.keyboardMouseRaiders}
          onTap={() => void push('raiders', 'KEYBOARD', S.keyboardMouseRaiders)}
        />
        <MoreItemView
          title={S.coolerRaiders}
          onTap={() => void push('raidersDetail', 'COOLER', S.coolerRaiders, '')}
        />
        <MoreItemView
          title={S.headsetRaiders}
          onTap={() => void push('raidersDetail', 'HEADSET', S.headsetRaiders, '')}
        />
        <MoreLineView />
        <MoreItemView title={S.news} onTap={() => void push('newsCategoryPage')} />
        <MoreItemView title={S.helpAndFeedback} onTap={() => void push('helpAndFeedbackPage')} />
        <MoreLineView />
        <MoreItemView
          title={S.privacyStatement}
          onTap={() => void system.open(S.privacyStatementUrl)}
        />
        <MoreLineView />
        <MoreItemView title={S.keyboardSetting} onTap={() => void push('settingPage')} />
        <MoreItemView title={S.checkUpdateApp} isReddot={isOffered} onTap={check} />
        <MoreItemView title={format(S.aboutUs, S.appName)} onTap={() => void push('aboutPage')} />
      </div>
    </main>
  );
}
