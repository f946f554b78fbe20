import { stage } from '../kit/stage/stage_place';

/** The canvas that layouts lie on: the whole screen in landscape, in logical pixels. */
export const InitDBData = {
  get landWidth() {
    return Math.max(...sides());
  },
  get landHeight() {
    return Math.min(...sides());
  },
  get canvas() {
    return { width: InitDBData.landWidth, height: InitDBData.landHeight };
  },
};

/** Without a screen, that of the design. */
const sides = () => {
  const { clientWidth, clientHeight } = stage.current ?? { clientWidth: 375, clientHeight: 667 };
  return [clientWidth, clientHeight];
};
