import { Plus, X } from 'lucide-preact';
import { useCallback, useEffect, useState } from 'preact/hooks';
import { TextBtCheck } from '../../kit/buttons/text_bt_check';
import { ask, type Question } from '../../kit/dialogs/ask';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { showPopup, useClose } from '../../kit/navigation/navigation';
import { chooseLayout, deleteLayout, layoutsOf } from '../../stored_games/layouts';
import type { GameBtConfigure, MappedDevice } from '../../stored_games/rows';
import { S } from '../../text/s';
import { LayoutPicture } from '../canvas/layout_picture';
import { addScreenshot } from './add_screenshot';
import styles from './screen_shot_dialog.module.css';

const MOST_LAYOUTS = 10;

interface DialogProps {
  gameId: string;
  deviceType: MappedDevice;
}

/** Lets the user choose among a game's layouts, or add one. Answers whether another is in use now. */
export async function chooseScreenshot(gameId: string, deviceType: MappedDevice) {
  Log.i('DeviceConfigureWidget', '++++++_openScreenShots++++');
  const dialog = <ScreenShotDialog gameId={gameId} deviceType={deviceType} />;
  return (await showPopup<'chosen'>(dialog).closed) === 'chosen';
}

const deletion: Question = {
  title: 'dialogTitleDeleteKeymap',
  content: 'dialogContentDeleteKeymap',
  no: 'buttonCancel',
  yes: 'dialogContentDeleteKeymapFinishButton',
  yesColor: '#ff0020',
  backgroundColor: '#222224',
  color: 'white',
};

/** The layouts of a game by their pictures. */
function ScreenShotDialog({ gameId, deviceType }: DialogProps) {
  const [layouts, setLayouts] = useState<GameBtConfigure[]>();
  const [isManage, setManage] = useState(false);
  const close = useClose<'chosen'>();

  /** Does something with the layouts; if that fails, all is as it was. */
  const attempt = useCallback(async (work: () => Promise<unknown>) => {
    try {
      await work();
    } catch (error) {
      Log.i('ScreenShotDialog', error);
      showErrorToast(S.retry);
    }
  }, []);
  const load = useCallback(
    () => attempt(async () => setLayouts(await layoutsOf(gameId, deviceType))),
    [attempt, gameId, deviceType],
  );
  useEffect(() => void load(), [load]);

  const choose = (layout: GameBtConfigure) =>
    attempt(async () => {
      Log.i('DeviceConfigureWidget', `path: ${JSON.stringify(layout)}`);
      await chooseLayout(layout);
      close('chosen');
    });
  const add = () =>
    attempt(async () => {
      if (await addScreenshot(gameId, deviceType)) close('chosen');
    });
  async function remove(layout: GameBtConfigure) {
    if (!(await ask(deletion))) return;
    await attempt(() => deleteLayout(layout));
    await load();
  }

  const hasRoom = layouts && layouts.length < MOST_LAYOUTS;
  return (
    <section className={styles.panel}>
      <header>
        <h2>{S.configureChangeBg}</h2>
        <TextBtCheck
          defaultText={S.screenShotManage}
          checkText={S.screenShotFinish}
          color="#00d766"
          isCheck={isManage}
          onChanged={setManage}
        />
      </header>
      <ul>
        {hasRoom && (
          <li>
            <button
              type="button"
              className={styles.add}
              aria-label={S.buttonAdd}
              disabled={isManage}
              onClick={() => void add()}
            >
              <Plus size={28} />
            </button>
          </li>
        )}
        {layouts?.map((layout, index) => (
          <li key={layout.gameBtConfigureName}>
            <button
              type="button"
              className={styles.tile}
              aria-label={`${S.configureChangeBg} ${index + 1}`}
              aria-pressed={layout.enable}
              disabled={isManage}
              onClick={() => void choose(layout)}
            >
              <LayoutPicture path={layout.bgPath} />
              <span>{S.screenshotLabel}</span>
            </button>
            {isManage && !layout.enable && (hasRoom || index > 0) && (
              <button
                type="button"
                className={styles.delete}
                aria-label={`${S.dialogContentDeleteKeymapFinishButton} ${index + 1}`}
                onClick={() => void remove(layout)}
              >
                <X size={20} />
              </button>
            )}
          </li>
        ))}
      </ul>
    </section>
  );
}
