import type { ComponentType, VNode } from 'preact';
import type { Subject } from '../navigation/navigation_stack';

export interface Product {
  name: string;
  picture: string;
  /** The code by which the app tells its products apart; newer products have higher ones. */
  type: number;
  isNew?: boolean;
  /** Carries the logo of the music service on its green ground. */
  isCoBranded?: boolean;
  connect: () => unknown;
}

type Pages = Record<string, (...args: never[]) => VNode>;

/** All that the shell knows of a kind of accessory. */
export interface AccessoryRoom<Routes extends Pages = Pages> {
  /** The one model of the app; it is there from the start, so it stays small. */
  model: () => Subject;
  isConnected: () => boolean;
  /** What the equipment tab shows; nothing while the accessory isn't connected. */
  Card: ComponentType;
  /** Its pages. Their code comes when they are opened. */
  routes: Routes;
  /** Its tiles on the connection page, and the group that they stand in. */
  group: 'gamepads' | 'coolers' | 'earphones' | 'keyboards';
  products: () => Product[];
}
