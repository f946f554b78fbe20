import { useCallback, useEffect, useState } from 'preact/hooks';
import type { GamePadOverlayCalls } from '../../src/plugins/floating_window/floating_window_game_pad';
import type { BenchRow } from '../panel/bench_row';
import { OVERLAY_LAYOUTS } from '../phone/scene';
import { KeptRecord } from '../phone/storage';
import type { Point } from '../phone/touches';
import { callerOn } from './calls';
import {
  firstLayout,
  type GamepadLayout,
  keys,
  kinds,
  STICK_WIDTH,
  sendLayout,
  withPlaces,
} from './gamepad_layout';
import { Overlay, type OverlayProps } from './overlay';

/** The gamepad's keys over a game. */
export function GamepadOverlay({ phone, scene, game, leave }: OverlayProps & { game: string }) {
  const [kept] = useState(
    () => new KeptRecord(phone.texts, OVERLAY_LAYOUTS, { [game]: firstLayout }),
  );
  const keptLayout = useCallback(() => withPlaces(kept.value[game] ?? firstLayout), [kept, game]);
  const [layout, setLayout] = useState(keptLayout);
  const [isStickTurned, setStickTurned] = useState(false);
  const [functionKeys, setFunctionKeys] = useState('');
  const [isListed, setListed] = useState(false);
  const { gamepad } = scene;
  const call = callerOn<GamePadOverlayCalls>(phone, 'game_pad');
  const { isConnected } = gamepad;
  useEffect(() => {
    const layout = keptLayout();
    if (isConnected && !layout.places) void sendLayout(phone, layout);
  }, [phone, keptLayout, isConnected]);

  async function save({ places, ...layout }: GamepadLayout) {
    setLayout(layout);
    kept.change({ [game]: layout });
    await sendLayout(phone, layout);
    await call('gamePadMapperSave');
  }

  async function ask() {
    void call('isGame', { packageName: game }).then(setListed);
    if (isConnected) setFunctionKeys(await call('getFunctionKeyFromGamePad'));
  }

  async function resetFunctionKeys() {
    const first = await call('getDefaultFunctionKeyFromGamePad');
    await call('sendFunctionKeyForPubgTencent', JSON.parse(first));
    setFunctionKeys(first);
  }

  const rows = (): BenchRow[] => [
    { label: 'Gamepad', value: isConnected ? gamepad.name : 'not connected' },
    { label: 'In the list of games', value: isListed ? 'yes' : 'no' },
    { label: 'Function keys', value: functionKeys },
    {
      label: 'GATT mode',
      value: gamepad.isInGattMode,
      set(isInGattMode) {
        phone.scene.next({ ...phone.scene.value, gamepad: { ...gamepad, isInGattMode } });
        void call('enableGattMode', isInGattMode);
      },
    },
    {
      label: 'Stick turned by 90°',
      value: isStickTurned,
      set(isTurned) {
        setStickTurned(isTurned);
        void call('updateRotation', { rotation: Number(isTurned) });
      },
    },
    { label: 'Reset the function keys', press: () => void resetFunctionKeys() },
    {
      label: 'Open the guide',
      press() {
        leave();
        void call('gotoGamePadGuidePage');
      },
    },
    ...Object.keys(keys).map((key) => ({
      label: key,
      value: layout.kinds[key] ?? '',
      options: kinds,
      set: (kind: string) => void save({ ...layout, kinds: { ...layout.kinds, [key]: kind } }),
    })),
  ];

  return (
    <Overlay
      name="Gamepad"
      battery={isConnected ? gamepad.battery : -1}
      keys={[
        {
          name: 'Stick',
          picture: 'rocker',
          point: layout.stick,
          width: STICK_WIDTH,
          move: (stick) => setLayout({ ...layout, stick }),
        },
        ...Object.entries(layout.points).map(([key, point]) => ({
          name: key,
          picture: key.toLowerCase().replace(' ', '_'),
          point,
          move: (point: Point) =>
            setLayout({ ...layout, points: { ...layout.points, [key]: point } }),
        })),
      ]}
      save={() => void save(layout)}
      cancel={() => setLayout(keptLayout())}
      rows={rows}
      onOpen={() => void ask()}
    />
  );
}
