import { useState } from 'preact/hooks';
import { distinctUntilKeyChanged, firstValueFrom, skip, timeout } from 'rxjs';
import type { KeyboardConfigures } from '../../src/app/keyboard/keyboard_mapping_data';
import type { KeyboardOverlayCalls } from '../../src/plugins/floating_window/floating_window_keyboard';
import type { BenchRow } from '../panel/bench_row';
import { callerOn } from './calls';
import { nameOfKey, pictureOfKey } from './keyboard_keys';
import { type DrawnKey, Overlay, type OverlayProps } from './overlay';

const STICK_WIDTH = 0.4;
const PATIENCE = 10_000;

interface Props extends OverlayProps {
  /** What the app has sent last. */
  sent: KeyboardConfigures;
  battery: number;
}

/** The keys of the keyboard and the mouse over a game, where the app has laid them. */
export function KeyboardOverlay({ phone, scene, leave, sent, battery: firstBattery }: Props) {
  const [saved, setSaved] = useState(sent);
  const [configures, setConfigures] = useState(() => structuredClone(saved));
  const [battery, setBattery] = useState(firstBattery);
  const [isWaiting, setWaiting] = useState(false);
  const call = callerOn<KeyboardOverlayCalls>(phone, 'keyboard');
  const { current, mappingList } = configures;
  const layout = mappingList[current];
  const [width, height] = phone.front.screenSize();

  const draw = (
    name: string,
    thing?: { x: number; y: number } | null,
    size?: number,
  ): DrawnKey[] =>
    thing
      ? [
          {
            name,
            picture: pictureOfKey(name),
            point: [thing.x / width, thing.y / height],
            width: size,
            move([x, y]) {
              Object.assign(thing, { x: Math.round(x * width), y: Math.round(y * height) });
              setConfigures({ ...configures });
            },
          },
        ]
      : [];

  function save(configures: KeyboardConfigures) {
    setConfigures(configures);
    setSaved(structuredClone(configures));
    void call('updateKeyboardMapping', { configures: JSON.stringify(configures) });
  }

  /** Adds the next key that is pressed, where it can be seen. */
  async function addKey() {
    setWaiting(true);
    await call('openReceiverKeyboardData');
    const pressed = phone.scene.pipe(distinctUntilKeyChanged('keyDown'), skip(1));
    const { keyDown } = await firstValueFrom(pressed.pipe(timeout(PATIENCE))).catch(() => scene);
    await call('closeReceiverKeyboardData');
    setWaiting(false);
    if (!layout || !keyDown || keyDown === scene.keyDown) return;
    const { code } = keyDown;
    if (layout.keyList.some((key) => key.keyCode.code === code)) return;
    const keyCode = { code, name: nameOfKey(code) };
    const [x, y] = [width * 0.5, height * 0.8].map(Math.round) as [number, number];
    layout.keyList.push({ keyCode, x, y, keyType: 'normal' });
    save({ ...configures });
  }

  const rows = (): BenchRow[] => [
    { label: 'Game', value: configures.gameName ?? '' },
    {
      label: 'Phone turned round',
      value: scene.rotation === 270,
      set(isTurned: boolean) {
        const rotation = isTurned ? 270 : 90;
        phone.scene.next({ ...phone.scene.value, rotation });
        void call('changeKeyboardOrientation', { orientation: rotation });
      },
    },
    { label: isWaiting ? 'Press a key now' : 'Add a key', press: () => void addKey() },
    {
      label: 'Open the guide',
      press() {
        leave();
        void call('gotoKeyboardGuidePage');
      },
    },
    {
      label: 'Open Mine',
      press() {
        leave();
        void call('gotoTabPage', '{"tab": "mine"}');
      },
    },
  ];

  return (
    <Overlay
      name="Keyboard"
      battery={battery}
      keys={
        layout && !scene.hidesKeys
          ? [
              ...draw('rocker', layout.rocker, STICK_WIDTH),
              ...draw('mouse', layout.mouse),
              ...draw('mouse_roller', layout.mouseScroller),
              ...layout.keyList.flatMap((key) => draw(key.keyCode.name, key)),
            ]
          : []
      }
      save={() => save(configures)}
      cancel={() => setConfigures(structuredClone(saved))}
      rows={rows}
      onOpen={() => void call('getKeyboardBatteryLevel').then(setBattery)}
    />
  );
}
