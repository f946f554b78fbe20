import { between } from '../between';
import { ChangeNotifier } from '../change_notifier';
import { type Color, colorOf, lightColorOf } from './color';

/** The size of the control, in units of the stage. */
export const WIDTH = 327;
export const HEIGHT = 25;
/** The strip leaves room for half a dot at both ends. */
const START_X = HEIGHT / 2;
const BG_WIDTH = WIDTH - HEIGHT;

export const gradientColors: Color[] = [
  0xff0000, 0xffff00, 0x00ff00, 0x00ffff, 0x0000ff, 0xff00ff, 0xff0030,
];
/** From one of them to the next: a whole number, so that the lights' own colours are met exactly. */
export const GRADIENT_STEP = Math.floor(BG_WIDTH / (gradientColors.length - 1));

/** The strip's colours from left to right, one a unit. */
const pixels: Color[] = gradientColors.flatMap((color, i) => {
  const next = gradientColors[i + 1];
  if (next === undefined) return color;
  return Array.from({ length: GRADIENT_STEP }, (_, step) => mix(color, next, step / GRADIENT_STEP));
});

function mix(from: Color, to: Color, share: number): Color {
  const [a, b] = [lightColorOf(from), lightColorOf(to)];
  const part = (name: keyof typeof a) => Math.round(a[name] + (b[name] - a[name]) * share);
  return colorOf({ red: part('red'), green: part('green'), blue: part('blue') });
}

function distance(from: Color, to: Color) {
  const [a, b] = [lightColorOf(from), lightColorOf(to)];
  return (a.red - b.red) ** 2 + (a.green - b.green) ** 2 + (a.blue - b.blue) ** 2;
}

/** The strip's colour at a place of the control; neither end gives its outermost one. */
const getColor = (x: number) => pixels[between(1, Math.trunc(x - START_X), pixels.length - 2)] ?? 0;

/** One chosen colour: a dot on the strip. */
export interface ColorIndicatorBean {
  /** Its place among the owner's colours, which no drag changes. */
  index: number;
  /** Of its middle. */
  x: number;
  color: Color;
  isDown: boolean;
}

/** A dot on the strip's nearest colour, the leftmost of several. */
function getColorIndicatorBean(color: Color, index: number): ColorIndicatorBean {
  const distances = pixels.map((pixel) => distance(pixel, color));
  const nearest = distances.indexOf(Math.min(...distances));
  // What has nothing nearer than the left end keeps its own colour there.
  const shown = (nearest > 0 && pixels[nearest]) || color;
  return { index, x: nearest + START_X, color: shown, isDown: false };
}

const areSame = (some: Color[], others: Color[]) => String(some) === String(others);

/** The dots of a colour strip. */
export class ColorPickViewModel extends ChangeNotifier {
  /** As they are drawn, one over the other, and reported. */
  mColorIndicatorBeanList: ColorIndicatorBean[] = [];
  private presets: Color[] = [];

  get colors() {
    return this.mColorIndicatorBeanList.map(({ color }) => color);
  }

  get selectedIndicator() {
    return this.mColorIndicatorBeanList.find(({ isDown }) => isDown);
  }

  /** Takes over the owner's colours when they are others than before, unless a dot is held. */
  presetColor(colors: Color[]) {
    if (areSame(colors, this.presets)) return;
    this.presets = [...colors];
    if (this.selectedIndicator || areSame(colors, this.colors)) return;
    this.mColorIndicatorBeanList = colors.map(getColorIndicatorBean);
    this.notifyListeners();
  }

  /** Takes the first dot at this place, which thereby becomes the last. */
  down(x: number) {
    const pressed = this.mColorIndicatorBeanList.find((dot) => Math.abs(dot.x - x) < HEIGHT / 2);
    if (!pressed) return;
    pressed.isDown = true;
    const others = this.mColorIndicatorBeanList.filter((dot) => dot !== pressed);
    this.mColorIndicatorBeanList = [...others, pressed];
    this.notifyListeners();
  }

  /** Beyond the ends of the strip the dot stays where it was. */
  move(x: number, dot = this.selectedIndicator) {
    if (!dot || x <= START_X || x >= START_X + BG_WIDTH) return;
    dot.x = x;
    dot.color = getColor(x);
    this.notifyListeners();
  }

  /** Answers whether a dot was held. */
  up() {
    const dot = this.selectedIndicator;
    if (!dot) return false;
    dot.isDown = false;
    this.notifyListeners();
    return true;
  }

  /** Lets go of a dot whose finger scrolls the page: the next drawing brings the owner's colours back. */
  cancel() {
    this.presets = [];
    this.up();
  }
}
