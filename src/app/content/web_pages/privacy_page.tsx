import { SettingItemArrow } from '../../kit/lists/setting_rows';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';

/** Leads to the legal documents. */
export default function PrivacyPage() {
  return (
    <main>
      <WhiteAppBar title={S.privacy_and_agreement} />
      <SettingItemArrow
        title={S.privacyStatement}
        onTap={() => void push('statementPage', S.privacyStatementUrl, S.privacyStatement)}
      />
      <SettingItemArrow
        title={S.customerStatement}
        onTap={() => void push('statementPage', S.customerStatementUrl, S.customerStatement)}
      />
    </main>
  );
}
