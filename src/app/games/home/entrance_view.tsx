/*
 * Offers the buttons that lead to more games: one opens the sheet of the phone's apps, the other
 * goes to the search page after the permission check.
 */
import { DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { push } from '../../kit/navigation/navigation';
import { StorageManager } from '../../kit/storage_manager';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import { showAddGame } from './add_game_sheet';
import { GameCheckUtils } from './game_check_utils';

/** The ways to more games: those of the phone and, except in the overseas build, all others. */
export function EntranceView({ kind }: { kind: VKDeviceType }) {
  const add = { label: S.addGame, onTap: () => showAddGame(kind) };
  // A lone button takes the confirm place; beside a second one, add moves to cancel.
  if (StorageManager.appFlavor === 'oversea') return <DialogButtons confirm={add} />;
  const label = kind === 'GAME_PAD' ? S.moreGamepads : S.moreKeyboardGame;
  return <DialogButtons cancel={add} confirm={{ label, onTap: () => void findMore() }} />;
}

async function findMore() {
  // On false nothing is pushed, because checkPermission has already opened its own dialog.
  if (await GameCheckUtils.checkPermission()) await push('search_game');
}
