import { maySearch } from '../../bluetooth/may_search';
import { push, replace, showSheet } from '../../kit/navigation/navigation';
import type { EarbudFamily } from '../earbud_families';
import { type ConnectableEarbuds, EarbudConnectSheet, NEED_OTA } from './earbud_connect_sheet';

/** Leads from the product page to the earbuds' home page, over their connection if need be. */
export async function connectEarbuds(family: EarbudFamily, model: ConnectableEarbuds) {
  if (!(await maySearch())) return;
  const isConnected = () => model.state === 'CONNECTED' && !!model.connectedDevice;
  if (isConnected()) {
    void push(family.home);
    return;
  }
  model.scan();
  const sheet = showSheet<typeof NEED_OTA>(<EarbudConnectSheet family={family} model={model} />);
  const result = await sheet.closed;
  if (!isConnected()) model.stopScan();
  if (isConnected() || result === NEED_OTA) void replace(family.home);
}
