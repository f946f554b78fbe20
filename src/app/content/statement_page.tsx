import { useCallback, useEffect, useState } from 'preact/hooks';
import { http } from '../../plugins/http/http';
import { Spinner } from '../kit/buttons/spinner';
import { TryAgain } from '../kit/lists/try_again';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { Log } from '../kit/log';
import styles from './statement_page.module.css';

interface Props {
  address: string;
  title: string;
}

/** One document, such as the privacy policy, shown as it is but without its scripts. */
export default function StatementPage({ address, title }: Props) {
  const [document, setDocument] = useState('');
  const [failed, setFailed] = useState(false);

  const load = useCallback(async () => {
    setFailed(false);
    try {
      const answer = await http.send({ url: address });
      setDocument(`<base href="${encodeURI(address)}">${answer.text()}`);
    } catch (error) {
      Log.i('StatementPage', error);
      setFailed(true);
    }
  }, [address]);
  useEffect(() => void load(), [load]);

  return (
    <main className={styles.page}>
      <WhiteAppBar title={title} />
      {document && <iframe srcDoc={document} title={title} sandbox="" />}
      {!document && !failed && <Spinner size={36} />}
      {failed && <TryAgain onRetry={load} />}
    </main>
  );
}
