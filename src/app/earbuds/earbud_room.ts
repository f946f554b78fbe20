import type { AccessoryRoom } from '../kit/accessory/accessory_room';
import type { ConnectableEarbuds } from './connect/earbud_connect_sheet';
import type { EarbudFamily } from './earbud_families';

/** What a family's row tells of its room. */
export function earbudRoom(
  family: EarbudFamily,
  model: () => ConnectableEarbuds,
): Omit<AccessoryRoom, 'Card' | 'routes'> {
  const { name, picture, type, isNew, isCoBranded } = family;
  const connect = async () => {
    const { connectEarbuds } = await import('./connect/connect_earbuds');
    await connectEarbuds(family, model());
  };
  return {
    model,
    isConnected: () => model().state === 'CONNECTED',
    group: 'earphones',
    products: () => [{ name, picture, type, isNew, isCoBranded, connect }],
  };
}
