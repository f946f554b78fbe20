import { h } from 'preact';
import { beforeAll, expect, test, vi } from 'vitest';
import { Ek38Earbuds } from '../../../simulator/accessories/ek38/ek38_earbuds';
import { Ek41Earbuds } from '../../../simulator/accessories/ek41/ek41_earbuds';
import { Ek44Earbuds } from '../../../simulator/accessories/ek44/ek44_earbuds';
import { Ek50Earbuds } from '../../../simulator/accessories/ek50/ek50_earbuds';
import { Gamepad } from '../../../simulator/accessories/gamepad/gamepad';
import { GamingHeadset } from '../../../simulator/accessories/headset/gaming_headset';
import { serveHeadset } from '../../../simulator/accessories/headset/headset_channel';
import { Keyboard } from '../../../simulator/accessories/keyboard/keyboard';
import { padTypes } from '../../../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../../../simulator/accessories/partner_pads/partner_pad';
import { Vu40Earbuds } from '../../../simulator/accessories/vu40/vu40_earbuds';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { CacheDeviceManager } from '../bluetooth/cache_device_manager';
import { earbudFamilies } from '../earbuds/earbud_families';
import { ask } from '../kit/dialogs/ask';
import { ConnectDialogUtil } from '../kit/dialogs/connect_dialog_util';
import { PermissionsDialog } from '../kit/dialogs/permissions_dialog';
import { showPopupMenu } from '../kit/dialogs/popup_menu';
import { SingleChoiceDialog } from '../kit/dialogs/single_choice_dialog';
import { back, connectRoutes, push, type RouteName } from '../kit/navigation/navigation';
import { SpUtil } from '../kit/sp_util';
import { rooms } from './rooms';
import { routeOf } from './routes';

/** Two of each kind. */
const two = <Accessory>(make: (address: string) => Accessory) =>
  [make('one'), make('two')] as const;
const classic = {
  ek38: two((name) => new Ek38Earbuds(undefined, `38:${name}`)),
  vu40: two((name) => new Vu40Earbuds(undefined, `40:${name}`)),
  ek41: two((name) => new Ek41Earbuds(undefined, `41:${name}`)),
  headset: two((name) => new GamingHeadset(undefined, `36:${name}`)),
};
const lowEnergy = {
  ek44: two((name) => new Ek44Earbuds(undefined, `44:${name}`)),
  ek50: two((name) => new Ek50Earbuds(undefined, `50:${name}`)),
  gamepad: two((name) => new Gamepad(undefined, `19:${name}`)),
  keyboard: two((name) => new Keyboard(undefined, `20:${name}`)),
  pads: padTypes.map((type) => new PartnerPad(type, `7:${type.name}`)),
};
const accessories = { ...classic, ...lowEnergy };

beforeAll(async () => {
  vi.useFakeTimers();
  const phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  connectRoutes(routeOf);
  for (const one of Object.values(accessories).flat()) one.inReach.next(false);
  const { add } = serveClassicBluetooth(phone);
  for (const one of Object.values(classic).flat()) {
    const link = add(one);
    if (one instanceof GamingHeadset) serveHeadset(phone, one, link);
  }
  const others = Object.values(lowEnergy).flat();
  serveBluetoothLe(phone, others);
  for (const { name, address } of others)
    for (const known of [name, earbudFamilies.ek44.name])
      CacheDeviceManager.addDevice(known, address);
  for (const { model } of rooms) model();
  void push('splash');
});

const restoring = () => ask({ content: 'restore_default_settings_content', no: 'buttonCancel' });
const menu = () => showPopupMenu({ items: () => ['Play/Pause', 'Next'] });
const leaving = () => PermissionsDialog.setting('DEVICE_UNBIND');
const list = () => SingleChoiceDialog.showDialog('lhdcTitle', 0, () => ['On', 'Off']);
const update = () => ask({ content: 'otaWifiContent', no: 'otaWifiCancel' });

test.each<[string, RouteName, keyof typeof accessories, () => Promise<unknown>]>([
  ['“Restore default settings?”', 'twsEarphoneEvent', 'ek38', restoring],
  ['the menu of noise levels', 'twsNrEarphone', 'vu40', menu],
  ['the menu of a light', 'twsEK41EarphoneAdvanced', 'ek41', menu],
  ['the menu of a gesture', 'twsEK44EarphoneEvent', 'ek44', menu],
  ['the menu of languages', 'twsEK50EarphoneVoiceChange', 'ek50', menu],
  ['“Unpair the gamepad?”', 'gamepadDetail', 'gamepad', leaving],
  ['“Update over mobile data?”', 'keyboardDetail', 'keyboard', update],
  ['the list of sounds', 'headsetPage', 'headset', list],
  ['“Disconnect the pad?”', 'prismoScreen', 'pads', restoring],
])(
  '%s waits for its own accessory, and goes when another has come',
  async (_, page, kind, show) => {
    const [own, other] = accessories[kind];
    const come = async (one?: typeof own) => {
      for (const each of accessories[kind]) each.inReach.next(each === one);
      await vi.advanceTimersByTimeAsync(60_000);
    };
    await come(own);
    void push(page);
    const answered = vi.fn();
    void show().then(answered);
    await come();
    await come(own);
    expect(answered).not.toHaveBeenCalled();
    await come();
    await come(other);
    expect(answered.mock.calls).toEqual([[undefined]]);

    // The user looks for another one there.
    const connected = vi.fn();
    void ConnectDialogUtil.showConnectBottomDialog(h('p', {})).then(connected);
    await come(own);
    expect(connected).not.toHaveBeenCalled();
    back();
    back();
    await come();
  },
);
