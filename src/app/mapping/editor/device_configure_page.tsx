import { ChevronDown, ChevronUp, X } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { push, showSheet, useBackHandler, useClose } from '../../kit/navigation/navigation';
import { keepRunning } from '../../kit/newer_build';
import { useLifecycle, useResumed } from '../../kit/use_resumed';
import { InitDBData } from '../../stored_games/init_db_data';
import { setUpGame } from '../../stored_games/layouts';
import type { MappedDevice } from '../../stored_games/rows';
import { S } from '../../text/s';
import { stickValue } from '../canvas/canvas_geometry';
import { GameMappingViewModel } from '../game_mapping_view_model';
import { KeyboardAddKeyWidget } from '../keyboard/keyboard_add_key';
import { KeyboardMouseSetting } from '../keyboard/keyboard_mouse_setting';
import { MacroIcons, openMacros } from '../macros/open_macros';
import { chooseScreenshot } from '../screenshots/screen_shot_dialog';
import { SendUtil } from '../send_util';
import { EditableCanvas } from './editable_canvas';
import styles from './editor.module.css';
import { HorizontalPlayWidget } from './horizontal_play';
import { TouchedButton } from './touched_button';

const TAG = 'DeviceConfigureWidget';

interface EditorProps {
  gameId: string;
  deviceType: MappedDevice;
}

/** Where a game's buttons are laid over a picture of it. */
export default function DeviceConfigurePage({ gameId, deviceType }: EditorProps) {
  const [model] = useState(() => new GameMappingViewModel(gameId, deviceType));
  const [touched] = useState(() => new TouchedButton());
  const close = useClose<'seven'>();
  useBackHandler(useCallback(() => close('seven'), [close]));
  useEffect(keepRunning, []);
  useEffect(() => {
    const open = async () => {
      await model.loaded;
      // Until it was set up, the game may have had no layout, or none in use.
      if (!model.layout) await model.loadData();
      if (!model.layout) throw new Error('The layout could not be read');
      await model.stateChangeSave();
    };
    const leave = (error: unknown) => {
      tellFailure(error);
      close(); // Nothing that is laid here could be stored.
    };
    setUpGame(gameId, deviceType).then(open).catch(leave);
  }, [model, gameId, deviceType, close]);
  // In the game, the gamepad plays what is drawn there, and not what is being laid here.
  useLifecycle('paused', () => {
    if (deviceType === 'gamepad') void SendUtil.playStored(gameId);
  });
  useResumed(() => {
    // Its keys may have been moved over the game.
    const loading = model.loadData(true);
    loading.then(() => model.stateChangeSave()).catch((error) => Log.i(TAG, error));
  });

  return (
    <main className={styles.editor}>
      <EditableCanvas model={model} touched={touched} />
      <CommandBar model={model} touched={touched} exit={() => close('seven')} />
    </main>
  );
}

function tellFailure(error: unknown) {
  Log.i(TAG, error);
  showErrorToast(S.retry);
}

interface CommandBarProps {
  model: GameMappingViewModel;
  touched: TouchedButton;
  exit(): void;
}

/** Out of the way while a button is held, and pushed up by its handle. */
function CommandBar({ model, touched, exit }: CommandBarProps) {
  useModel(model);
  const isHidden = !!useModel(touched).button;
  const [pushes, setPushes] = useState(0);
  const [isBusy, setBusy] = useState(false);
  const [isChoosing, setChoosing] = useState(false);

  /** Runs what follows only once the layout is stored. */
  const saveAnd = (next: () => unknown) => async () => {
    setBusy(true);
    try {
      await model.save();
      void next();
    } catch (error) {
      tellFailure(error);
    } finally {
      setBusy(false);
    }
  };

  async function test() {
    const { landWidth, landHeight } = InitDBData;
    const { gameId, deviceType } = model;
    await push('gamepadTest', landHeight, landWidth, gameId, gameId, deviceType);
    await model.refreshView();
  }

  async function chooseMacros() {
    await openMacros(model.gameId, model.deviceType);
    await model.refreshView();
  }

  async function chooseBackground() {
    setChoosing(true);
    const isChosen = await chooseScreenshot(model.gameId, model.deviceType);
    setChoosing(false);
    Log.i(TAG, 'show bt');
    if (isChosen) await model.refreshView();
  }

  async function setHorizontal() {
    const result = await showSheet(<HorizontalPlayWidget gameId={model.gameId} />).closed;
    Log.i('_showHorizontalPlayDialog', result);
    model.refresh();
  }

  const addKey = () => showSheet<'add'>(<KeyboardAddKeyWidget layout={model} />);

  function setMouse() {
    const [width, radius] = [model.getRockerWidth(), model.getMouseRadius()];
    if (width === undefined || radius === undefined) return;
    const { canvas } = InitDBData;
    const directionValue = stickValue(width, canvas);
    Log.i(TAG, `screenSize width ${canvas.width} rockerProgress: ${directionValue}`);
    Log.i(TAG, `mouseProgress ${radius}`);
    showSheet(
      <KeyboardMouseSetting
        directionValue={directionValue}
        viewAngleValue={radius}
        onDirectionChanged={(value) => model.updateRockerWidth(value)}
        onViewAngleChanged={(value) => model.setMouseRadius(Math.trunc(value))}
      />,
    );
  }

  const commands: [label: string, command: () => unknown][] =
    model.deviceType === 'gamepad'
      ? [
          [S.gamepadHorizontalPlay, setHorizontal],
          [S.configureTest, saveAnd(test)],
          [S.restoreButton, () => model.restoreDeletedKey().catch(tellFailure)],
        ]
      : [
          [S.keyboardCreateNewButton, addKey],
          [S.keyboardSetting, setMouse],
        ];

  return (
    <div className={styles.bar} data-hidden={isHidden || isChoosing} data-up={pushes % 2 === 1}>
      <div role="toolbar">
        <button type="button" disabled={isBusy} onClick={saveAnd(chooseBackground)}>
          <span>
            {S.configureChangeBg}
            <ChevronDown size={14} />
          </span>
        </button>
        <button
          type="button"
          className={styles.macros}
          disabled={isBusy}
          onClick={saveAnd(chooseMacros)}
        >
          <MacroIcons taps={model.macroBts} />
        </button>
        {[...commands, [S.configureRestore, () => model.restore()] as const].map(
          ([label, command]) => (
            <button key={label} type="button" disabled={isBusy} onClick={() => void command()}>
              <span>{label}</span>
            </button>
          ),
        )}
        <button
          type="button"
          className={styles.close}
          aria-label={S.screenShotFinish}
          disabled={isBusy}
          onClick={saveAnd(exit)}
        >
          <span>
            <X size={20} strokeWidth={3} />
          </span>
        </button>
      </div>
      <button
        type="button"
        className={styles.handle}
        aria-label={S.moreTitle}
        aria-expanded={pushes % 2 === 0}
        onClick={() => setPushes(pushes + 1)}
      >
        <ChevronUp size={16} style={{ rotate: `${180 * pushes}deg` }} />
      </button>
    </div>
  );
}
