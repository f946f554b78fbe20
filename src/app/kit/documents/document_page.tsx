import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { http } from '../../../plugins/http/http';
import { Spinner } from '../buttons/spinner';
import { TryAgain } from '../lists/try_again';
import { WhiteAppBar } from '../lists/white_app_bar';
import { Log } from '../log';
import styles from './document_page.module.css';

type Document = Awaited<ReturnType<typeof http.send>>;

interface DocumentPageProps {
  address: string;
  title: string;
  /** Shows what has come. A document that can't be shown is a failure, which `fail` reports. */
  children: (document: Document, fail: (error: unknown) => void) => ComponentChildren;
}

/** One document from the net, which fills the page. */
export function DocumentPage({ address, title, children }: DocumentPageProps) {
  const [attempt, setAttempt] = useState(0);
  const [document, setDocument] = useState<Document>();
  const [failed, setFailed] = useState(false);
  const fail = (error: unknown) => {
    Log.i('DocumentPage', error);
    setFailed(true);
  };

  useEffect(() => {
    const ending = new AbortController();
    const { signal } = ending;
    setDocument(undefined);
    setFailed(false);
    http.send({ url: address }, signal).then(
      (answer) => signal.aborted || setDocument(answer),
      (error) => signal.aborted || fail(error),
    );
    return () => ending.abort();
  }, [address, attempt]);

  return (
    <main className={styles.page}>
      <WhiteAppBar title={title} />
      {failed ? (
        <TryAgain onRetry={() => setAttempt(attempt + 1)} />
      ) : document ? (
        children(document, fail)
      ) : (
        <Spinner size={36} />
      )}
    </main>
  );
}
