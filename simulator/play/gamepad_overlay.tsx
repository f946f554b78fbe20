/*
 * Shows the gamepad's layout over a game and lets the user move its spots, save them and change
 * settings on a bench. Two layouts are at work: the one the app sent, and a draft that takes the
 * moves. Saving sends the difference between them, cancelling returns to the sent one, and a newly
 * sent layout replaces the draft.
 */
import { useEffect, useState } from 'preact/hooks';
import type { OverlayLayout } from '../../src/app/gamepad/overlay_layout';
import type { GamePadOverlayCalls } from '../../src/plugins/floating_window/floating_window_game_pad';
import type { BenchRow } from '../panel/bench_row';
import { callerOn } from './calls';
import { keys, kinds, lists, sendChanges, sendKind, spotsOf } from './gamepad_layout';
import { Overlay, type OverlayProps } from './overlay';

interface Props extends OverlayProps {
  game: string;
  /** What the app has handed last. */
  sent: OverlayLayout;
}

/** The gamepad's keys over a game, where the app has laid them. */
export function GamepadOverlay({ phone, scene, game, sent, leave }: Props) {
  const [layout, setLayout] = useState(sent);
  const [functionKeys, setFunctionKeys] = useState('');
  const [isListed, setListed] = useState(false);
  // Moves that aren't saved are lost when the app hands over another layout.
  useEffect(() => setLayout(sent), [sent]);
  const { gamepad } = scene;
  const { isConnected } = gamepad;
  const call = callerOn<GamePadOverlayCalls>(phone, 'game_pad');

  async function ask() {
    // Not awaited, so that the two answers don't hold each other up.
    void call('isGame', { packageName: game }).then(setListed);
    if (isConnected) setFunctionKeys(await call('getFunctionKeyFromGamePad'));
  }

  async function resetFunctionKeys() {
    const first = await call('getDefaultFunctionKeyFromGamePad');
    // The app answers with JSON text but takes the parsed value back; the text itself is what the
    // bench shows.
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
      value: sent.rotation === 1,
      // The value comes from the sent layout, so the switch turns only when the app has answered
      // with a new one.
      set: (isTurned: boolean) => void call('updateRotation', { rotation: Number(isTurned) }),
    },
    { label: 'Reset the function keys', press: () => void resetFunctionKeys() },
    {
      label: 'Open the guide',
      press() {
        leave();
        void call('gotoGamePadGuidePage');
      },
    },
    ...lists.flatMap((list) => {
      // Only the first action of a list counts. An empty list gives "undefined" and a type such as
      // 3 isn't in kinds, so neither gets a row.
      const [action] = sent[list] ?? [];
      return `${action?.keyType}` in kinds
        ? [
            {
              label: keys[list],
              value: `${action?.keyType}`,
              options: kinds,
              set: (kind: string) => void sendKind(phone, sent, list, Number(kind)),
            },
          ]
        : [];
    }),
  ];

  return (
    <Overlay
      name="Gamepad"
      battery={isConnected ? gamepad.battery : -1}
      keys={spotsOf(layout).map(({ movedTo, ...spot }) => ({
        ...spot,
        // movedTo returns the whole draft with this one spot changed, so earlier moves of other
        // spots remain.
        move: (point) => setLayout(movedTo(point)),
      }))}
      save={() => void sendChanges(phone, sent, layout)}
      cancel={() => setLayout(sent)}
      rows={rows}
      onOpen={() => void ask()}
    />
  );
}
