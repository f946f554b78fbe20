import { Ellipsis, Settings } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { S } from '../../app/text/partner_s';
import { showBottomSelectAlert } from './bottom_select_alert';
import { ConfigBackground } from './pad_page';
import styles from './profile_rows.module.css';
import { ThemeButton } from './theme_button';
import { ThemeSwitch } from './theme_switch';

const menu = ['edit', 'delete', 'rename', 'share'] as const;
const words = {
  edit: 'menu_edit',
  delete: 'menu_del',
  rename: 'menu_rename',
  share: 'menu_share',
} as const;
/** What the user wants to do with a profile. */
export type MenuRet = (typeof menu)[number];

/** The white card that rows stand on, parted by lines. */
export const RowsCard = ({ children }: { children: ComponentChildren }) => (
  <ConfigBackground className={styles.card}>{children}</ConfigBackground>
);

interface ProfileRowProps {
  name: string;
  isOn: boolean;
  /** Is given the wanted state; the row shows its owner's. */
  onSwitch: (isOn: boolean) => void;
  onMenu: (choice: MenuRet) => void;
}

/** A stored configuration; on is the one that the pad holds. */
export const ConfigLoadComponent = (props: ProfileRowProps) => (
  <div className={styles.row}>
    <span>{props.name}</span>
    <RowEnd {...props} choices={menu} />
  </div>
);

/** A stored light, which can't be shared. */
export const ConfigSwitchComponent = (props: ProfileRowProps) => (
  <div className={styles.row}>
    <span className={props.isOn ? styles.active : styles.idle}>{props.name}</span>
    <RowEnd {...props} choices={menu.slice(0, 3)} />
  </div>
);

interface MacroRowProps extends ProfileRowProps {
  /** Of the key that runs the macro. */
  runKeyName: string;
  /** Runs only while the macro is not in use. */
  onRunKey: () => void;
}

export const MacroUseWidget = ({ runKeyName, onRunKey, ...row }: MacroRowProps) => (
  <div className={styles.row}>
    <ThemeButton width={40} disable={row.isOn} onTap={onRunKey}>
      {runKeyName}
    </ThemeButton>
    <span>{row.name}</span>
    <RowEnd {...row} choices={menu} />
  </div>
);

function RowEnd(props: ProfileRowProps & { choices: readonly MenuRet[] }) {
  const { name, isOn, onSwitch, onMenu, choices } = props;
  const openMenu = async () => {
    const items = () => choices.map((choice) => S[words[choice]]);
    const chosen = choices[(await showBottomSelectAlert({ items })) ?? -1];
    if (chosen) onMenu(chosen);
  };
  return (
    <>
      <ThemeSwitch label={name} value={isOn} onChanged={onSwitch} />
      <button type="button" aria-label={`${name}: ${S.more}`} onClick={openMenu}>
        <Ellipsis size={20} />
      </button>
    </>
  );
}

/** The configuration that the pad holds now. */
export const ConfigOnBoardComponent = ({ name, onOpen }: { name: string; onOpen: () => void }) => (
  <div className={styles.row}>
    <strong>{S.current_config}</strong>
    <span>{name}</span>
    <button type="button" aria-label={S.setting} onClick={() => onOpen()}>
      <Settings size={20} />
    </button>
  </div>
);

export const ConfigTextComponent = ({ text }: { text: string }) => (
  <p className={styles.text}>{text}</p>
);
