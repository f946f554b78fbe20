import { system } from '../../plugins/phone/system';
import { CardsPage } from '../kit/lists/cards_page';
import { MoreItemView, MoreLineView } from '../kit/lists/more_item_view';
import { push } from '../kit/navigation/navigation';
import { format } from '../text/format';
import { S } from '../text/s';
import { useUpdateCheck } from './use_update_check';

/** Guides, news and help, and the app's own pages. */
export default function MorePage({ updateOffered }: { updateOffered: boolean }) {
  const { isOffered, check } = useUpdateCheck(updateOffered);
  return (
    <CardsPage title={S.moreTitle}>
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
    </CardsPage>
  );
}
