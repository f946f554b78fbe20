import { ChevronDown, ChevronRight } from 'lucide-preact';
import { useEffect, useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { Spinner } from '../../kit/buttons/spinner';
import { TryAgain } from '../../kit/lists/try_again';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import styles from './help_and_feedback_page.module.css';
import {
  type CategoryList,
  getFrequentlyAskedQuestion,
  type HelpAndFeedbackEntity,
  type Problem,
} from './questions';

/** The questions that are often asked, and the way to ask another one. */
export default function HelpAndFeedbackPage() {
  const [attempt, setAttempt] = useState(0);
  const [categories, setCategories] = useState<HelpAndFeedbackEntity | 'failed'>();

  useEffect(() => {
    setCategories(undefined);
    getFrequentlyAskedQuestion().then(setCategories, (error) => {
      Log.i('HelpAndFeedbackPage', error);
      setCategories('failed');
    });
  }, [attempt]);

  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.helpAndFeedback} backgroundColor="var(--ground)" />
      {categories === 'failed' ? (
        <TryAgain onRetry={() => setAttempt(attempt + 1)} />
      ) : categories ? (
        <>
          <h2>{S.hotProblem}</h2>
          <ul>
            {categories
              .flatMap(({ problemList }) => problemList)
              .filter(({ isHotProblem }) => isHotProblem)
              .map(problemRow)}
          </ul>
          <h2>{S.commonProblem}</h2>
          {categories.map((category) => (
            <Category key={category} category={category} />
          ))}
          <button
            type="button"
            className={styles.feedback}
            onClick={() => void system.open(S.feedbackUrl)}
          >
            {S.feedback}
          </button>
        </>
      ) : (
        <Spinner size={36} />
      )}
    </main>
  );
}

const problemRow = ({ problemTitle, problemDetail = '' }: Problem) =>
  problemTitle && (
    <li key={problemTitle}>
      <button
        type="button"
        onClick={() => void push('helpAndFeedbackPage', problemTitle, problemDetail)}
      >
        <span>{problemTitle}</span>
        <ChevronRight size={14} />
      </button>
    </li>
  );

/** The questions about one kind of accessory, folded until they are wanted. */
const Category = ({ category }: { category: CategoryList }) => (
  <details>
    <summary>
      <span>
        <strong>{category.deviceName}</strong>
        {category.problemSummary}
      </span>
      <ChevronDown size={18} />
    </summary>
    <ul>{category.problemList.map(problemRow)}</ul>
  </details>
);
