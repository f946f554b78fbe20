import { CircleHelp } from 'lucide-preact';
import { useState } from 'preact/hooks';
import { CheckImageButton } from '../../kit/buttons/check_image_button';
import { SvgImage } from '../../kit/image_util';
import { Log } from '../../kit/log';
import { push, showSheet, useClose } from '../../kit/navigation/navigation';
import { ProgressWidget } from '../../kit/sliders/progress_widget';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { S } from '../../text/s';
import type { Task } from '../layout_changes';
import styles from './advance_dialog.module.css';

const FIRST_SENSITIVITY = 15;

/** Asks what a button of the gamepad does; answers nothing if that shall stay as it is. */
export const showAdvanceDialog = (button: GameMapBt) =>
  showSheet<Task>(<AdvanceDialog button={button} />).closed;

const tabs = {
  type_bodily: { name: () => S.advanceDialogBodily, Page: BodilyPage },
  type_continuous: { name: () => S.advanceDialogContinue, Page: ContinuousPage },
  type_press: { name: () => S.advanceDialogPress, Page: PressPage },
  type_tap_release: { name: () => S.advanceDialogTapRelease, Page: TapReleasePage },
};
type Tab = keyof typeof tabs;
const isTab = (type?: string): type is Tab => type !== undefined && type in tabs;

const openGuide = () => void push('raiders', 'GAME_PAD', S.gamepadRaiders);
const openBodilyGuide = () =>
  void push('raidersDetail', 'GAME_PAD', S.gamepadRaiders, S.advanceDialogBodily);

/** The settings are kept for each tab until one of them is saved. */
function AdvanceDialog({ button }: { button: GameMapBt }) {
  const close = useClose<Task>();
  const { advanceType, continuesClickTimes = 0, reverseDirection = false } = button;
  const sensitivity = button.sensitivity || FIRST_SENSITIVITY;
  const [chosen, choose] = useState(advanceType);
  const [settings, setSettings] = useState({ continuesClickTimes, reverseDirection, sensitivity });
  const change = (changed: Partial<typeof settings>) =>
    setSettings((settings) => ({ ...settings, ...changed }));

  function save() {
    Log.i('AdvanceDialog', '++_dismissDialog+++');
    Log.i('AdvanceDialog', `selectAdvanceChoice: ${chosen} ${JSON.stringify(settings)}`);
    const { sensitivity, reverseDirection, continuesClickTimes } = settings;
    close({
      advanceType: chosen,
      ...(chosen === 'type_bodily' && {
        reverseDirection,
        sensitivity: sensitivity || FIRST_SENSITIVITY,
      }),
      ...(chosen === 'type_continuous' && { continuesClickTimes }),
    });
  }

  const Page = isTab(chosen) ? tabs[chosen].Page : undefined;
  return (
    <section className={styles.dialog}>
      <header>
        <h2>{S.advanceDialogSetting}</h2>
        <button type="button" aria-label={S.gamepadRaiders} onClick={openGuide}>
          <CircleHelp size={16} />
        </button>
        <button type="button" onClick={save}>
          {S.advanceDialogSave}
        </button>
        <button type="button" onClick={() => close()}>
          {S.buttonCancel}
        </button>
      </header>
      <div className={styles.tabs} role="tablist">
        {Object.entries(tabs).map(([type, { name }]) => (
          <button
            key={type}
            type="button"
            role="tab"
            aria-selected={type === chosen}
            onClick={() => choose(type)}
          >
            {name().trim()}
            <i />
          </button>
        ))}
      </div>
      <div className={styles.page} role="tabpanel">
        {Page && <Page {...settings} change={change} />}
      </div>
    </section>
  );
}

interface PageProps {
  continuesClickTimes: number;
  sensitivity: number;
  reverseDirection: boolean;
  change(changed: Partial<Omit<PageProps, 'change'>>): void;
}

function BodilyPage({ sensitivity, reverseDirection, change }: PageProps) {
  return (
    <>
      <h3>{S.advanceDialogBodily}</h3>
      <p>{S.advanceDialogBodilyContent}</p>
      <button type="button" className={styles.link} onClick={openBodilyGuide}>
        {S.showBodilyTutorial}
      </button>
      <div className={styles.switch}>
        <h4>{S.bodilyTitle}</h4>
        <p>{S.bodilyContent}</p>
        <CheckImageButton
          onImage={<SvgImage name="switch_on" />}
          offImage={<SvgImage name="switch_off" />}
          label={S.bodilyTitle}
          isCheck={reverseDirection}
          onChanged={(reverseDirection) => change({ reverseDirection })}
        />
      </div>
      <ProgressWidget
        title={S.bodilySensitivity}
        value={sensitivity}
        maxProgress={60}
        width="calc(200 * var(--w))"
        onChanged={(sensitivity) => change({ sensitivity })}
      />
    </>
  );
}

function ContinuousPage({ continuesClickTimes, change }: PageProps) {
  return (
    <>
      <h3>{S.advanceDialogContinue}</h3>
      <p>{S.advanceDialogContinueContent}</p>
      <ProgressWidget
        title={S.advanceContinueClickTimes}
        value={continuesClickTimes}
        width="calc(200 * var(--w))"
        onChanged={(continuesClickTimes) => change({ continuesClickTimes })}
      />
      <p className={styles.warning}>{S.advanceContinueClickTimesWarning}</p>
    </>
  );
}

function PressPage() {
  return (
    <>
      <h3>{S.advanceDialogPress}</h3>
      <p>{S.advanceDialogPressContent}</p>
    </>
  );
}

function TapReleasePage() {
  return (
    <>
      <h3>{S.advanceDialogTapRelease}</h3>
      <p>{S.advanceDialogTapReleaseContent}</p>
    </>
  );
}
