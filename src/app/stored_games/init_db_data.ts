import { stage } from '../kit/stage/stage_place';

const inLandscape = (...sides: [number, number]) => ({
  width: Math.max(...sides),
  height: Math.min(...sides),
});

/** Sizes in landscape, in logical pixels. */
export const InitDBData = {
  /** What layouts are drawn on. Without a screen, that of the design. */
  get canvas() {
    const { clientWidth, clientHeight } = stage.current ?? { clientWidth: 375, clientHeight: 667 };
    return inLandscape(clientWidth, clientHeight);
  },
  get landWidth() {
    return InitDBData.canvas.width;
  },
  get landHeight() {
    return InitDBData.canvas.height;
  },
  /**
   * What games are played on: the whole screen, also while the app shares it with others or with the
   * phone's keyboard. A simulated phone's is the stage.
   */
  get screen() {
    const { kitePhone, screen } = globalThis;
    return kitePhone ? inLandscape(screen.width, screen.height) : InitDBData.canvas;
  },
};
