import type { TargetedMouseEvent } from 'preact';
import { system } from '../../../plugins/phone/system';
import { type PopupMenuOptions, showPopupMenu } from '../../kit/dialogs/popup_menu';
import { SvgImage } from '../../kit/image_util';
import styles from './level_chip.module.css';

interface LevelChipProps extends Pick<PopupMenuOptions, 'items' | 'selected' | 'mark'> {
  label?: string;
  /** It keeps its place while it isn't needed. */
  isShown: boolean;
  disable: boolean;
  /** Lies over it while there is something to say. */
  tip?: string | false;
  onChanged: (index: number) => void;
}

/** How strongly noise is reduced. It opens the menu of all levels. */
export function LevelChip(props: LevelChipProps) {
  const { label, isShown, disable, tip, onChanged, ...menu } = props;
  const choose = async ({ currentTarget }: TargetedMouseEvent<HTMLElement>) => {
    void system.mediumImpact();
    const chosen = await showPopupMenu({
      ...menu,
      width: 132,
      isSmall: true,
      anchor: currentTarget,
    });
    if (chosen !== undefined) onChanged(chosen);
  };
  return (
    <div className={styles.place}>
      <button type="button" hidden={!isShown || !!tip} disabled={disable} onClick={choose}>
        <span>{label}</span>
        <SvgImage name="icon_event_switch" color="currentColor" size={16} />
      </button>
      <p role="status">{tip}</p>
    </div>
  );
}
