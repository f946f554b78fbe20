import type { Meet } from './accessory';

/** The folder of each accessory, in the order of the bench. */
export const accessories = {
  ek38: () => import('./ek38/ek38'),
  vu40: () => import('./vu40/vu40'),
  ek41: () => import('./ek41/ek41'),
  ek44: () => import('./ek44/ek44'),
  ek50: () => import('./ek50/ek50'),
  gamepad: () => import('./gamepad/gamepad'),
  partnerPads: () => import('./partner_pads/partner_pads'),
  keyboard: () => import('./keyboard/keyboard'),
  headset: () => import('./headset/headset'),
  coolers: () => import('./coolers/phone_coolers'),
} satisfies Record<string, () => Promise<{ default: Meet }>>;

/** Paired with the phone before its first start. The others wait until the user looks for them. */
export const firstPaired: keyof typeof accessories = 'ek38';
