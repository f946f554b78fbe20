import { ExternalLink } from 'lucide-preact';
import { useEffect, useState } from 'preact/hooks';
import { deviceInfo } from '../../../plugins/phone/device_info';
import { system } from '../../../plugins/phone/system';
import { Spinner } from '../../kit/buttons/spinner';
import { bus } from '../../kit/event_bus';
import { TryAgain } from '../../kit/lists/try_again';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { S } from '../../text/s';
import styles from './webview_page.module.css';

interface Props {
  address: string;
  title: string;
  showTitle?: boolean;
}

const LONGEST_WAIT = 45_000;

/** A web page with its scripts, which reach nothing of the app. It loads again after a sign-in. */
export default function WebViewPage({ address, title, showTitle = false }: Props) {
  const [attempt, setAttempt] = useState(0);
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const isWebPage = URL.canParse(address) && /^https?:/i.test(address);

  const load = () => {
    setState('loading');
    setAttempt((last) => last + 1);
  };

  useEffect(() => {
    const onAccountLogged = () => {
      Log.i('WebViewPageState', '_onAccountLogged');
      load();
    };
    bus.on('accountLogged', onAccountLogged);
    return () => bus.off('accountLogged', onAccountLogged);
  }, []);

  useEffect(() => {
    Log.d('WebViewPage', `load url -->>>>>  ${address}`);
    const giveUp = () => setState((now) => (now === 'loading' ? 'failed' : now));
    const waiting = setTimeout(giveUp, LONGEST_WAIT);
    void deviceInfo.connectivity().then((network) => network === 'none' && setState('failed'));
    return () => clearTimeout(waiting);
  }, [address, attempt]);

  // Many pages refuse to stand in another one's frame.
  const outside = (
    <button
      type="button"
      className={styles.outside}
      aria-label={S.openInBrowser}
      onClick={() => void system.open(address)}
    >
      <ExternalLink size={20} />
    </button>
  );
  return (
    <main className={styles.page}>
      {showTitle && <WhiteAppBar title={title} actions={outside} />}
      <div className={styles.body}>
        {state === 'failed' || !isWebPage ? (
          <TryAgain isNetwork={isWebPage} onRetry={load} />
        ) : (
          <iframe
            key={attempt}
            src={address}
            title={title}
            sandbox={sandboxFor(address)}
            allow="autoplay"
            onLoad={() => setState('shown')}
          />
        )}
        {state === 'loading' && isWebPage && (
          <div className={styles.veil}>
            <Spinner size={36} />
          </div>
        )}
        {!showTitle && outside}
      </div>
    </main>
  );
}

/** A page may keep what it stores, unless that would be the app's own storage. */
function sandboxFor(address: string) {
  const isForeign = new URL(address).origin !== location.origin;
  return `allow-scripts allow-forms${isForeign ? ' allow-same-origin' : ''}`;
}
