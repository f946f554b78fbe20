import { UserRound } from 'lucide-preact';
import { useState } from 'preact/hooks';
import { accountService } from '../../plugins/account_service/account_service';
import { showErrorToast } from '../kit/dialogs/toast';
import { VkLoadingWidget } from '../kit/dialogs/vk_loading_widget';
import { bus } from '../kit/event_bus';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { Log } from '../kit/log';
import { useClose } from '../kit/navigation/navigation';
import { SpUtil } from '../kit/sp_util';
import { S } from '../text/s';
import { getLoginInfo } from '../web/login_entity';
import styles from './logout_page.module.css';

const LONGEST_WAIT = 45_000;

async function signOut() {
  let giveUp: ReturnType<typeof setTimeout> | undefined;
  const silence = new Promise<never>((_, reject) => {
    giveUp = setTimeout(reject, LONGEST_WAIT, new Error('No answer came in time'));
  });
  const leaving = accountService.signOut().then(async () => {
    await SpUtil.refresh();
    bus.emit('accountLogged');
  });
  await Promise.race([leaving, silence]).finally(() => clearTimeout(giveUp));
}

/** Whoever is signed in, and their way out. */
export default function LogoutPage() {
  const [isSigningOut, setSigningOut] = useState(false);
  const close = useClose();
  const account = getLoginInfo();

  const onTap = async () => {
    setSigningOut(true);
    try {
      await signOut();
      close();
    } catch (error) {
      Log.i('LogoutPage', `logout failed ${error}`);
      showErrorToast(S.networkClickRetry);
    }
    setSigningOut(false);
  };

  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.kiteAccount} />
      <div className={styles.avatar}>
        <UserRound size={40} strokeWidth={1.5} />
      </div>
      <h2>{account?.NickName}</h2>
      <p>{account?.VkId}</p>
      <button type="button" disabled={isSigningOut} onClick={onTap}>
        {S.logoutAccount}
      </button>
      <VkLoadingWidget loading={isSigningOut} />
    </main>
  );
}
