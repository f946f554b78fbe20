import { Plus } from 'lucide-preact';
import { type ComponentChildren, toChildArray } from 'preact';
import { Spinner } from '../../app/kit/buttons/spinner';
import { TryAgain } from '../../app/kit/lists/try_again';
import { S } from '../../app/text/partner_s';
import { ConfigTextComponent, RowsCard } from '../kit/profile_rows';
import { ThemeButton, ThemeTextButton } from '../kit/theme_button';
import type { ProfileList } from './profile_list';
import styles from './profiles_card.module.css';

interface ProfilesCardProps {
  title: string;
  list: ProfileList<{ id: number }>;
  /** Offers to take over what others share. */
  onImport?: () => void;
  onAdd: () => void;
  isFull?: boolean;
  /** A row for each profile. */
  children: ComponentChildren;
}

/** The user's own profiles, or why there are none to see, and a button that makes one. */
export const ProfilesCard = (props: ProfilesCardProps) => (
  <RowsCard>
    <header className={styles.head}>
      <h2>{props.title}</h2>
      {props.onImport && (
        <ThemeTextButton onTap={props.onImport}>{S.import_config}</ThemeTextButton>
      )}
    </header>
    <Rows {...props} />
    <ThemeButton
      color="transparent"
      height={50}
      label={S.buttonAdd}
      disable={props.isFull}
      onTap={props.onAdd}
    >
      <Plus />
    </ThemeButton>
  </RowsCard>
);

function Rows({ list, children }: ProfilesCardProps) {
  if (list.profiles && toChildArray(children).length) return children;
  if (list.profiles) return <ConfigTextComponent text={S.no_data} />;
  return (
    <div className={styles.waiting} role="status">
      {list.hasFailed ? (
        <TryAgain isNetwork={list.isKnown} onRetry={() => void list.load()} />
      ) : (
        <Spinner />
      )}
    </div>
  );
}
