import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { showToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { showPopup, useClose } from '../../kit/navigation/navigation';
import { boxOf, centreOf } from '../../stored_games/button_places';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { S } from '../../text/s';
import { besideButton, overButton } from '../canvas/canvas_geometry';
import type { GameMappingViewModel } from '../game_mapping_view_model';
import { copyBt, deleteBt, getBtCount, MOST_BUTTONS, setEye, setTask } from '../layout_changes';
import { showAdvanceDialog } from './advance_dialog';
import styles from './map_bt_menu.module.css';

const TAG = 'MapBtMenu';

interface MenuProps {
  model: GameMappingViewModel;
  button: GameMapBt;
}

/** What can be done with a button, in a small menu at its side. */
export function showMapBtMenu(model: GameMappingViewModel, button: GameMapBt) {
  const Menu = model.deviceType === 'gamepad' ? GamepadMenu : EyeMenu;
  showPopup(<Menu model={model} button={button} />);
}

function GamepadMenu({ model, button }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { current: box } = menu;
    if (!box) return;
    const size = { width: box.offsetWidth, height: box.offsetHeight };
    const { canvas } = InitDBData;
    Log.i(TAG, `_onTap: ${button.sName}`);
    const { x, y } = besideButton(boxOf(button, canvas), size, canvas);
    box.style.translate = `${x}px ${y}px`;
  }, [button]);

  const count = getBtCount(model, button);
  const isPair = button.advanceType === 'type_tap_release';
  const isFull = count >= MOST_BUTTONS;
  const copy = () => (isFull ? showToast(S.toastMoreKey) : copyBt(model, button));
  async function advance() {
    const task = await showAdvanceDialog(button);
    if (task) setTask(model, button, task);
  }
  return (
    <div ref={menu} role="menu" className={styles.menu}>
      {!isPair && (
        <Item onTap={copy} isPale={isFull}>
          {S.advanceMenuCopy}
        </Item>
      )}
      <Item onTap={() => void advance()}>{S.advanceMenuSetting}</Item>
      {button.advanceType !== 'type_ordinary' && (
        <Item onTap={() => setTask(model, button, { advanceType: 'type_ordinary' })}>
          {S.menuItemRestoreOrdinary}
        </Item>
      )}
      {!isPair && count > 1 && (
        <Item onTap={() => deleteBt(model, button)}>{S.advanceMenuDelete}</Item>
      )}
    </div>
  );
}

function EyeMenu({ model, button }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { current: box } = menu;
    if (!box) return;
    const { canvas } = InitDBData;
    const key = boxOf(button, canvas);
    Log.i(TAG, `_onLongPress: ${button.sName} size ${key.width} × ${key.height}`);
    const size = { width: box.offsetWidth, height: box.offsetHeight };
    const { x, y, isAbove } = overButton(key, size, canvas);
    box.style.translate = `${x}px ${y}px`;
    box.style.setProperty('--arrow', `${centreOf(key).x - x}px`);
    box.dataset.above = `${isAbove}`;
  }, [button]);

  const isClosed = button.advanceType === 'type_ordinary';
  return (
    <div ref={menu} role="menu" className={styles.eye}>
      <Item onTap={() => setEye(model, button, isClosed)}>{isClosed ? S.openEye : S.closeEye}</Item>
    </div>
  );
}

interface ItemProps {
  onTap(): void;
  isPale?: boolean;
  children: ComponentChildren;
}

function Item({ onTap, isPale, children }: ItemProps) {
  const close = useClose();
  const choose = () => {
    Log.i(TAG, `MapBtMenu select: ${children}`);
    close();
    onTap();
  };
  return (
    <button type="button" role="menuitem" data-pale={isPale} onClick={choose}>
      {children}
    </button>
  );
}
