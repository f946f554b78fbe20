import { Plus, X } from 'lucide-preact';
import { Fragment } from 'preact';
import { S } from '../../app/text/partner_s';
import { askForKeys } from '../keys/ask_for_keys';
import { PadKey } from '../keys/pad_key';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import type { MacroDraft } from './macro_draft';
import styles from './macro_edit_row.module.css';
import type { MacroRow } from './macro_row';

const times = {
  duration: () => S.prismo_newconfig_macro_duration,
  interval: () => S.prismo_newconfig_macro_interval,
};

interface MacroEditRowProps {
  draft: MacroDraft;
  row: MacroRow;
  /** Its place in the draft. */
  at: number;
}

/** A step of a macro, with all that can be done to it. */
export function MacroEditRow({ draft, row, at }: MacroEditRowProps) {
  const { mapList, showInterval } = row;
  const changeKeys = async () => {
    const keys = await askForKeys({ keyIds: mapList });
    if (keys) draft.setKeys(at, keys);
  };
  const timeButton = (time: keyof typeof times) => {
    const change = async () => {
      const question = { title: times[time], label: () => 'ms', defaultValue: row[time] };
      const answer = await ChangeTimeDialog.askNumber({ ...question, showModifyAll: true });
      if (answer) draft.setRows({ [time]: answer.value }, answer.modifyAll ? undefined : at);
    };
    return (
      <button type="button" className={styles[time]} onClick={change}>
        {Math.max(0, row[time])}ms
      </button>
    );
  };
  return (
    <li className={styles.row}>
      <span className={styles.number}>{at + 1}</span>
      <button type="button" className={styles.keys} onClick={changeKeys}>
        {mapList.map((key, index) => (
          <Fragment key={key}>
            {index > 0 && '+'}
            <PadKey id={key} />
          </Fragment>
        ))}
        {!mapList.length && S.key_C}
      </button>
      {timeButton('duration')}
      <button
        type="button"
        className={styles.icon}
        aria-label={S.buttonAdd}
        disabled={draft.isFull}
        onClick={() => draft.add(at)}
      >
        <Plus size={16} />
      </button>
      <button
        type="button"
        className={styles.icon}
        aria-label={S.menu_del}
        disabled={draft.rows.length === 1}
        onClick={() => draft.remove(at)}
      >
        <X size={16} />
      </button>
      {showInterval && timeButton('interval')}
    </li>
  );
}
