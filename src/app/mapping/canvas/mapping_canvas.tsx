import type { ComponentChildren } from 'preact';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import styles from './canvas.module.css';
import { type ButtonActions, DraggableButton } from './draggable_button';
import { LayoutPicture } from './layout_picture';

interface MappingCanvasProps extends ButtonActions {
  /** A picture of the app ("images/…"), or the name of one that the user added. */
  background?: string;
  buttons?: GameMapBt[];
  /** Drawn between the background and the buttons. */
  children?: ComponentChildren;
}

/**
 * Buttons over a picture of their game. It fills its place, of any size; one whose buttons can be
 * moved fills the landscape stage. Without actions it is only looked at.
 */
export function MappingCanvas({ background, buttons, children, ...actions }: MappingCanvasProps) {
  const isFixed = Object.values(actions).every((action) => !action);
  return (
    <div className={styles.canvas}>
      {background && <LayoutPicture path={background} className={styles.background} />}
      {children}
      {buttons?.map((button) => (
        <DraggableButton
          key={button}
          button={button}
          disabled={isFixed || button.disable}
          {...actions}
        />
      ))}
    </div>
  );
}
