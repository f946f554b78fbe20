import type { ComponentType, VNode } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { useRedraw } from '../../app/kit/change_notifier';
import { TabStrip } from '../../app/kit/lists/tab_strip';
import { WhiteAppBar } from '../../app/kit/lists/white_app_bar';
import { S } from '../../app/text/partner_s';
import { Cards } from '../kit/pad_page';
import type { Store } from '../lists/profile_list';
import { SaveButton } from '../lists/save_button';
import type { Device } from '../pad/devices';
import type { Pad } from '../pad/pad';
import { say } from '../pad/pad_connection';
import { usePad } from '../pad/use_pad';
import type { GamepadSet30 } from '../record/gamepad_set30';
import styles from './configs_config_widget.module.css';
import MotionTab from './motion/motion_tab';
import StickTab from './sticks/stick_tab';
import KeyMapTab from './tabs/key_map_tab';
import { takeOver } from './take_over';
import TriggerTab from './triggers/trigger_tab';
import VibrationTab from './vibration_tab';

/** Milliseconds in which a slow pad may tell once more what it was asked for before the editor opened. */
const LATEST_ECHO = 5000;

/** What a tab of the editor is given. It answers cards. */
export interface ConfigTabProps {
  /** The configuration as it stands, which the tabs change in place. */
  set: GamepadSet30;
  /** Vibration and turbo speed are its own, and not the configuration's. */
  pad: Pad;
  /** Draws the tab again; a change that `isDone` also goes to the pad. */
  onChange: (change: { isDone: boolean }) => void;
}

interface TabKind {
  title: () => string;
  Tab: ComponentType<ConfigTabProps>;
  /** Left out where all pads have it. */
  fits?: (device: Device) => boolean;
}

/** From left to right. */
const tabKinds: TabKind[] = [
  { title: () => S.prismo_newconfig_motion, Tab: MotionTab },
  { title: () => S.prismo_newconfig_stick, Tab: StickTab },
  { title: () => S.prismo_newconfig_trigger, Tab: TriggerTab },
  { title: () => S.prismo_newconfig_key, Tab: KeyMapTab },
  {
    title: () => S.vibrate,
    Tab: VibrationTab,
    fits: (device) => device === 'devPrismo2Lite',
  },
];

export interface ConfigsConfigProps {
  /** It gets its name when it is saved. */
  isNew: boolean;
  /** In the pad's form. It is changed, also when the user doesn't save. */
  set: GamepadSet30;
  store: Store<SavedConfig>;
}

/** What the user saves. */
export interface SavedConfig {
  /** Of a new profile; else empty. */
  configName: string;
  configJson: string;
}

/** The editor of a configuration, which the pad works with from the start on. */
export default function ConfigsConfigWidget({ isNew, set, store }: ConfigsConfigProps) {
  const pad = usePad();
  const { record } = pad;
  const redraw = useRedraw();
  const [current, setCurrent] = useState(0);
  const writes = useRef(0);

  const write = async () => {
    writes.current++;
    await pad.tryOut(() => pad.writeDeviceConfig(set)).catch(say);
    writes.current--;
  };
  useEffect(() => void write(), []);

  const known = useRef(record);
  const [latestEcho] = useState(() => (pad.owed ? Date.now() + LATEST_ECHO : 0));
  useEffect(() => {
    const isEcho = Date.now() < latestEcho && `${record}` === `${known.current}`;
    // What it told before it got the latest change is no longer true.
    if (record === known.current || writes.current || isEcho) return;
    known.current = record;
    takeOver(set, record);
    redraw();
  }, [record, set, redraw, latestEcho]);

  const save = (configName: string) =>
    store({ configName, configJson: JSON.stringify(set.toList(pad)) });

  const onChange = ({ isDone }: { isDone: boolean }) => {
    if (isDone) void write();
    redraw();
  };
  const shown = tabKinds.filter(({ fits }) => fits?.(pad.curDevice) ?? true);
  // Those that were shown once stay as they were drawn.
  const tabs = useRef<VNode[]>([]).current;
  const { Tab } = shown[current] as TabKind;
  tabs[current] = <Tab set={set} pad={pad} onChange={onChange} />;
  return (
    <main className={styles.page}>
      <WhiteAppBar
        title={S.prismo_newconfig}
        backgroundColor="#f6f6f6"
        actions={<SaveButton isNew={isNew} onSave={save} />}
        bottom={
          <TabStrip
            labels={shown.map(({ title }) => title())}
            current={current}
            onSelect={setCurrent}
          />
        }
      />
      {tabs.map((tab, index) => (
        <div key={index} className={styles.tab} hidden={index !== current}>
          <Cards>{tab}</Cards>
        </div>
      ))}
    </main>
  );
}
