import { X } from 'lucide-preact';
import type { TargetedPointerEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { useModel } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { useBackHandler, useClose } from '../kit/navigation/navigation';
import { type Place, stagePlace } from '../kit/stage/stage_place';
import { boxOf } from '../stored_games/button_places';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { S } from '../text/s';
import { pulledKnob } from './canvas/canvas_geometry';
import { MappingCanvas } from './canvas/mapping_canvas';
import { PlacedButton } from './canvas/placed_button';
import { GameMappingViewModel } from './game_mapping_view_model';
import styles from './gamepad_test_page.module.css';

/** The stored layout, to be tried out: its buttons show what touches them. */
export default function GamePadTestPage({ gameId }: { gameId: string }) {
  const [model] = useState(() => new GameMappingViewModel(gameId, 'gamepad'));
  const [marker, setMarker] = useState<Place>();
  const close = useClose();
  const leave = useRef(() => close()).current;
  useModel(model);
  // Else a finger that comes from the left edge would push the page away.
  useBackHandler(leave);
  return (
    <main className={styles.page}>
      <MappingCanvas background={model.background}>
        {model.gameMpBtList.map((button) => (
          <TestButton key={button} button={button} setMarker={setMarker} />
        ))}
      </MappingCanvas>
      {marker && <i className={styles.marker} style={{ left: marker.x, top: marker.y }} />}
      <button type="button" className={styles.close} aria-label={S.buttonCancel} onClick={leave}>
        <X size={20} strokeWidth={3} />
      </button>
    </main>
  );
}

interface TestButtonProps {
  button: GameMapBt;
  /** Shows where a button is touched that follows the gamepad's motion. */
  setMarker(place?: Place): void;
}

/** Green while it is touched. The knob of a stick follows the finger instead. */
function TestButton({ button, setMarker }: TestButtonProps) {
  const [isPressed, setPressed] = useState(false);
  const start = useRef<Place>(undefined);
  const isStick = button.sBttype === 'rocker_bt';
  const mark = (place?: Place) => {
    if (button.advanceType !== 'type_bodily') return;
    if (place) Log.i('BodilyModel setValue', `left : ${place.x} - top : ${place.y}`);
    setMarker(place);
  };

  const up = ({ currentTarget }: TargetedPointerEvent<HTMLElement>) => {
    if (!start.current) return;
    start.current = undefined;
    currentTarget.style.removeProperty('--pull');
    setPressed(false);
    mark();
  };
  return (
    <PlacedButton
      button={button}
      data-pressed={isPressed && !isStick}
      onPointerDown={(event) => {
        start.current = stagePlace(event);
        setPressed(true);
        mark(start.current);
      }}
      onPointerMove={(event) => {
        if (!start.current) return;
        const place = stagePlace(event);
        mark(place);
        const by = { x: place.x - start.current.x, y: place.y - start.current.y };
        const { x, y } = pulledKnob(boxOf(button, InitDBData.canvas), by);
        event.currentTarget.style.setProperty('--pull', `${x}px ${y}px`);
      }}
      onPointerUp={up}
      onPointerLeave={up}
      onPointerCancel={up}
    />
  );
}
