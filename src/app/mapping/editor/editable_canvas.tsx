import { Trash2 } from 'lucide-preact';
import { useRef } from 'preact/hooks';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { useModel } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { type Box, stageBox } from '../../kit/stage/stage_place';
import { type GameMapBt, isArea } from '../../stored_games/game_map_bt';
import { S } from '../../text/s';
import { circlesMeet } from '../canvas/canvas_geometry';
import { MappingCanvas } from '../canvas/mapping_canvas';
import type { GameMappingViewModel } from '../game_mapping_view_model';
import styles from './editor.module.css';
import { showMapBtMenu } from './map_bt_menu';
import type { TouchedButton } from './touched_button';

/** In it, the gamepad's keys can only tap. */
const MODE_WITHOUT_TASKS = 3;

interface EditableCanvasProps {
  model: GameMappingViewModel;
  touched: TouchedButton;
}

/** The layout, whose buttons can be laid elsewhere, thrown away and given other tasks. */
export function EditableCanvas({ model, touched }: EditableCanvasProps) {
  useModel(model);
  const area = useRef<Box>(undefined);
  const isGamepad = model.deviceType === 'gamepad';
  const openMenu = (button: GameMapBt) => {
    const hasTasks = !isGamepad || gamepadModel().padMode !== MODE_WITHOUT_TASKS;
    if (isArea(button) || !hasTasks) return false;
    showMapBtMenu(model, button);
    return true;
  };

  function drop(button: GameMapBt, box: Box) {
    if (!touched.isInDeleteArea) return model.setBtUpChange(button, box);
    Log.i('MappingWidget', `Do delete gameId: ${model.gameId} gameMapBt ${button.sBttype}`);
    model.deleteStored(button).catch((error) => {
      Log.i('MappingWidget', error);
      showErrorToast(S.retry);
    });
  }

  return (
    <MappingCanvas
      background={model.background}
      buttons={model.gameMpBtList}
      onDown={(button) => touched.touch(button)}
      onMove={(_, box) => touched.moveIn(!!area.current && circlesMeet(box, area.current))}
      onMoved={drop}
      onUp={() => touched.release()}
      {...(isGamepad ? { onDoubleTap: openMenu } : { onLongPress: openMenu })}
    >
      <DeleteArea
        touched={touched}
        onShown={(box) => {
          area.current = box;
        }}
      />
    </MappingCanvas>
  );
}

interface DeleteAreaProps {
  touched: TouchedButton;
  /** Where it stands, or nothing when it has gone. */
  onShown(box?: Box): void;
}

/** Shown while a button is held that may be dropped onto it. */
function DeleteArea({ touched, onShown }: DeleteAreaProps) {
  const { isDeletable, isInDeleteArea } = useModel(touched);
  if (!isDeletable) return null;
  return (
    <div
      ref={(element) => onShown(element ? stageBox(element) : undefined)}
      className={styles.deleteArea}
      data-hit={isInDeleteArea}
    >
      <Trash2 size={18} />
    </div>
  );
}
