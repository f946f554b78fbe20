import { S } from '../../text/s';
import type { PeripheralState } from '../peripheral_state';
import { TwoWaySwitch } from '../two_way_switch';

interface PlayModeSwitchProps {
  state: PeripheralState;
  /** `musicGameMode` is 0 for music, 1 for games, -1 while it is not known. */
  model: { musicGameMode: number };
  isEager?: boolean;
}

/** What the earbuds are tuned for, at the end of its row. */
export const PlayModeSwitch = ({ state, model, isEager }: PlayModeSwitchProps) => (
  <TwoWaySwitch
    width={145}
    state={state}
    value={model.musicGameMode}
    left={{ value: 0, label: S.ek_40_process_mode_music }}
    right={{ value: 1, label: S.ek_40_process_mode_game }}
    isEager={isEager}
    isQuiet
    onChanged={(mode) => {
      model.musicGameMode = mode;
    }}
  />
);
