import { ThumbsDown, ThumbsUp } from 'lucide-preact';
import { useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { showToast } from '../../kit/dialogs/toast';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { settings } from '../../settings';
import { S } from '../../text/s';
import styles from './problem_page.module.css';

async function copyAddress() {
  await system.copyText(settings.supportEmail);
  showToast(S.mailToClipboard, { at: 'bottom' });
}

/** One question with its answer, and whether that has helped. */
export default function ProblemPage({ title, detail }: { title: string; detail: string }) {
  const [vote, setVote] = useState<'helpful' | 'helpless'>();
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.problemDetail} />
      <article>
        <h2>{title}</h2>
        <p>{detail}</p>
      </article>
      <footer>
        {!vote && (
          <>
            <button type="button" onClick={() => setVote('helpless')}>
              <ThumbsDown size={20} />
              {S.helpless}
            </button>
            <button type="button" onClick={() => setVote('helpful')}>
              <ThumbsUp size={20} />
              {S.helpful}
            </button>
          </>
        )}
        {vote === 'helpless' && (
          <p>
            <strong>{S.tryContractUs}</strong>
            <button type="button" onClick={copyAddress}>
              {settings.supportEmail}
            </button>
          </p>
        )}
        {vote === 'helpful' && (
          <p role="status">
            <ThumbsUp size={20} color="var(--accent)" />
            {S.thanksFeedback}
          </p>
        )}
      </footer>
    </main>
  );
}
