import { beforeEach, expect, test, vi } from 'vitest';
import type { Accessory } from '../../../simulator/accessories/accessory';
import { phoneCoolers } from '../../../simulator/accessories/coolers/phone_coolers';
import { serveAiroha } from '../../../simulator/accessories/ek38/airoha';
import { Ek38Earbuds } from '../../../simulator/accessories/ek38/ek38_earbuds';
import { Ek44Earbuds } from '../../../simulator/accessories/ek44/ek44_earbuds';
import { Ek50Earbuds } from '../../../simulator/accessories/ek50/ek50_earbuds';
import { GamingHeadset } from '../../../simulator/accessories/headset/gaming_headset';
import { serveHeadset } from '../../../simulator/accessories/headset/headset_channel';
import { serveQualcomm } from '../../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../../simulator/accessories/vu40/vu40_earbuds';
import { FILES } from '../../../simulator/backends/library';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { serveClassicBluetooth } from '../../../simulator/phone/classic_bluetooth';
import { createPhone } from '../../../simulator/phone/create_phone';
import { pause } from '../../../simulator/phone/pause';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { files } from '../../plugins/phone/files';
import { CoolerModel } from '../cooler/cooler_model';
import { TwsEarphoneModel } from '../earbuds/ek38/tws_earphone_model';
import { TwsEK44EarphoneModel } from '../earbuds/ek44/tws_ek44_earphone_model';
import { TwsEK50EarphoneModel } from '../earbuds/ek50/tws_ek50_earphone_model';
import { TwsNrEarphoneModel } from '../earbuds/vu40/tws_nr_earphone_model';
import { HeadsetModel } from '../headset/headset_model';
import { showErrorToast } from '../kit/dialogs/toast';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { HttpUtils } from '../web/http_utils';
import { NewUpgradeRepository } from '../web/new_upgrade_repository';
import { UpgradeRepository } from '../web/upgrade_repository';
import type { UpdatableModel } from './device_texts';
import {
  percentOf,
  showDownloadInstall,
  showInstallation,
  textOf,
} from './download_install_dialog';
import type { Installation } from './installation';
import { updateKinds } from './update_kinds';
// At hand, so that their loading takes no time.
import '../../../simulator/backends/backends';
import '../cooler/cooler_link';
import '../earbuds/ek38/tws_earphone_link';
import '../earbuds/ek38/write_into_ek38';
import '../earbuds/ek44/tws_ek44_earphone_link';
import '../earbuds/ek50/tws_ek50_earphone_link';
import '../earbuds/links/follow_low_energy_update';
import '../earbuds/vu40/tws_nr_earphone_link';
import '../earbuds/vu40/write_into_vu40';
import '../headset/headset_link';

vi.mock('../kit/dialogs/toast');
interface Sheet {
  isOpen: boolean;
  text(): unknown;
  percent(): unknown;
  close(): void;
}
const sheets = vi.hoisted((): Sheet[] => []);
vi.mock('../kit/navigation/navigation', async (load) => {
  const navigation = await load<typeof import('../kit/navigation/navigation')>();
  const showSheet: typeof navigation.showSheet = (view, options) => {
    const sheet = navigation.showSheet(view, options);
    const { installation } = view.props as unknown as { installation: Installation };
    const opened: Sheet = {
      isOpen: true,
      text: () => textOf(installation),
      percent: () => percentOf(installation),
      close: sheet.close,
    };
    sheets.push(opened);
    void sheet.closed.then(() => {
      opened.isOpen = false;
    });
    return sheet as never;
  };
  return { ...navigation, showSheet };
});

interface Case {
  accessory: Accessory;
  model: UpdatableModel;
  /** The accessory's own, as the app shows it. */
  version(): string | null | undefined;
  /** Lets the next update fail half-way, or no longer. */
  refuse(isRefused: boolean): void;
  /** For accessories that the user connects. */
  search?(): void;
  connect?(): unknown;
}

let phone: SimulatedPhone;
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.mocked(showErrorToast).mockClear();
  vi.spyOn(NewUpgradeRepository, 'checkVersion').mockResolvedValue(undefined);
  vi.spyOn(UpgradeRepository, 'checkHeadsetVersion').mockResolvedValue(undefined);
  phone = createPhone();
  connectHost(phone);
  await SpUtil.getInstance();
  StorageManager.applicationDocumentsDirectory = '/documents';
});

const rewritable = (accessory: Accessory & { transfers: 'succeed' | 'fail' | 'fallSilent' }) => ({
  accessory,
  refuse(isRefused: boolean) {
    accessory.transfers = isRefused ? 'fail' : 'succeed';
  },
});

const kinds: Record<string, () => Case> = {
  cooler() {
    const [cooler] = phoneCoolers(phone.texts);
    if (!cooler) throw new Error('no cooler');
    serveBluetoothLe(phone, [cooler]);
    const model = new CoolerModel();
    const device = new BleDevice(cooler.address);
    device.lastAdvertisedName = cooler.name;
    return {
      accessory: cooler,
      model,
      version: () => model.coolerDeviceBean.firmwareVersion,
      refuse(isRefused) {
        const row = cooler.rows().find(({ label }) => label === 'Refuse the update');
        (row as { set(on: boolean): void }).set(isRefused);
      },
      connect: () => model.connect(device),
    };
  },
  headset() {
    const headset = new GamingHeadset(phone.texts);
    serveHeadset(phone, headset, serveClassicBluetooth(phone).add(headset));
    const model = new HeadsetModel();
    return { ...rewritable(headset), model, version: () => model.device?.version };
  },
  ek38() {
    const earbuds = new Ek38Earbuds(phone.texts);
    serveClassicBluetooth(phone, [earbuds]);
    serveAiroha(phone, [earbuds]);
    const model = new TwsEarphoneModel();
    return { ...rewritable(earbuds), model, version: () => model.deviceBean.version };
  },
  vu40() {
    const earbuds = new Vu40Earbuds(phone.texts);
    serveClassicBluetooth(phone, [earbuds]);
    serveQualcomm(phone, [earbuds]);
    const model = new TwsNrEarphoneModel();
    return { ...rewritable(earbuds), model, version: () => model.deviceBean.version };
  },
  ek44() {
    const earbuds = new Ek44Earbuds(phone.texts);
    serveBluetoothLe(phone, [earbuds]);
    return { ...rewritable(earbuds), ...lowEnergy(new TwsEK44EarphoneModel()) };
  },
  ek50() {
    const earbuds = new Ek50Earbuds(phone.texts);
    serveBluetoothLe(phone, [earbuds]);
    return { ...rewritable(earbuds), ...lowEnergy(new TwsEK50EarphoneModel()) };
  },
};

const lowEnergy = (model: TwsEK44EarphoneModel | TwsEK50EarphoneModel) => ({
  model,
  version: () => model.deviceBean.version,
  search: () => model.scan(),
  connect: () => model.connect(),
});

/** An accessory of a kind, connected, with its newest firmware on offer. */
async function meet(kind: string) {
  const met = kinds[kind]?.() as Case;
  const { accessory, model, search, connect } = met;
  phone.accessories.push(accessory);
  const comeBack = async () => {
    await pass(5);
    if (!model.isConnected) {
      search?.();
      await pass(2);
      connect?.();
    }
    await pass(5);
    expect(model.isConnected).toBe(true);
  };
  const [update] = accessory.updates ?? [];
  const path = `/updates/${update?.file}`;
  const FileSize = (await accessory.publications?.())?.default.files[path]?.().length;
  const install = async () => {
    const updateData = { FileUrl: FILES + path, FileSize };
    Object.assign(model, { updateData, hasNewFirmware: true });
    const ended = vi.fn();
    void showDownloadInstall(model).then(ended);
    await pass(2);
    return ended;
  };
  await comeBack();
  return { ...met, comeBack, install };
}

test.each(Object.keys(kinds))(
  '%s: an update that was refused or dropped leaves the old firmware; then it succeeds',
  async (kind) => {
    const { accessory, version, refuse, comeBack, install } = await meet(kind);
    const old = version();
    expect(old).toBeTruthy();

    refuse(true);
    const refused = await install();
    await pass(10);
    expect(refused.mock.calls).toEqual([[false]]);
    refuse(false);
    await comeBack();

    const dropped = await install();
    expect(dropped).not.toHaveBeenCalled();
    accessory.near.next(false);
    await pass(121);
    expect(dropped.mock.calls).toEqual([[false]]);
    accessory.near.next(true);
    await comeBack();

    const muted = await install();
    expect(muted).not.toHaveBeenCalled();
    phone.change({ bluetooth: false });
    await pass(121);
    expect(muted.mock.calls).toEqual([[false]]);
    phone.change({ bluetooth: true });
    await comeBack();

    expect(sheets.filter(({ isOpen }) => isOpen)).toEqual([]);
    const cut = phone
      .events('phone/http/progress')
      .subscribe({ next: () => phone.change({ network: 'none' }) });
    expect((await install()).mock.calls).toEqual([[false]]);
    expect(showErrorToast).toHaveBeenLastCalledWith('Failed to download the firmware package');
    cut.unsubscribe();
    await pass(60);
    expect(sheets.at(-1)?.isOpen).toBe(['ek38', 'ek44', 'ek50'].includes(kind));
    sheets.at(-1)?.close();
    phone.change({ network: 'wifi' });
    expect(version()).toBe(old);

    const taken = await install();
    await pass(30);
    expect(taken.mock.calls).toEqual([[true]]);
    await comeBack();
    expect(version()).not.toBe(old);
    expect(sheets.at(-1)?.isOpen).toBe(false);
  },
);

/** What the topmost sheet says. */
const text = () => sheets.at(-1)?.text();

test.each(['ek38', 'ek44'])(
  '%s: a sheet that is opened again shows the running update, and starts no other',
  async (kind) => {
    const { install } = await meet(kind);
    const download = vi.spyOn(HttpUtils, 'downloadFirmware').mockClear();
    const first = await install();
    sheets.at(-1)?.close();
    await install();
    expect(text()).toMatch(/^Installation in progress/);
    await pass(10);
    expect(text()).toMatch(/^Updated/);
    expect(first.mock.calls).toEqual([[true]]);
    expect(download).toHaveBeenCalledOnce();
  },
);

/** Lets every download bring so many bytes, whatever else happens meanwhile. */
const bring = (length: number, meanwhile = () => {}) =>
  phone.serve('phone/http', {
    async download({ path }: { path: string }) {
      meanwhile();
      await phone.disk.change(path, () => new Uint8Array(length));
      return { status: 200 };
    },
  });

test.each(Object.keys(kinds))('%s: a firmware of another length is not installed', async (kind) => {
  const { install, model } = await meet(kind);
  const startOta = vi.spyOn(model, 'startOta');
  bring(9);
  expect((await install()).mock.calls).toEqual([[false]]);
  expect(startOta).not.toHaveBeenCalled();
  expect(showErrorToast).toHaveBeenLastCalledWith('Failed to download the firmware package');
});

test('earbuds whose images lie in the same file get their own, one pair after the other', async () => {
  phone.serve('phone/http', {
    async download({ url, path }: { url: string; path: string }) {
      await phone.disk.change(path, () => new TextEncoder().encode(url));
      return { status: 200 };
    },
  });
  const taken: string[] = [];
  for (const name of ['ek44', 'ek50'] as const) {
    const install = async (path: string) => {
      await pause(5000);
      taken.push(new TextDecoder().decode(await files.read(path)));
      return true;
    };
    const task = { kind: updateKinds[name], file: { FileUrl: `${FILES}/${name}` }, install };
    void showInstallation({ isConnected: true }, task);
  }
  await pass(1);
  expect(text()).toBe('Preparing...');
  await pass(10);
  expect(taken).toEqual([`${FILES}/ek44`, `${FILES}/ek50`]);
});

test('an update whose sheet is closed before it reaches the earbuds is called off', async () => {
  const { install, model, version } = await meet('ek38');
  const startOta = vi.spyOn(model, 'startOta');
  const old = version();
  phone.serve('phone/http', {
    download: () => new Promise((end) => setTimeout(end, 5000, { status: 200 })),
  });
  const ended = await install();
  sheets.at(-1)?.close();
  await pass(10);
  expect(ended.mock.calls).toEqual([[false]]);
  expect(startOta).not.toHaveBeenCalled();
  expect(showErrorToast).not.toHaveBeenCalled();
  expect(version()).toBe(old);
});

test.each([
  ['headset', 'Upgrade failed'],
  ['keyboard', 'Download failed'],
  ['gamepad', 'Download failed'],
] as const)('%s: for two seconds the sheet says that no file has come', async (name, said) => {
  phone.change({ network: 'none' });
  const task = { kind: updateKinds[name], file: { FileUrl: `${FILES}/none` }, install: vi.fn() };
  void showInstallation({ isConnected: true }, task);
  await pass(1.9);
  expect([text(), sheets.at(-1)?.isOpen]).toEqual([said, true]);
  await pass(0.2);
  expect(sheets.at(-1)?.isOpen).toBe(false);
  expect(task.install).not.toHaveBeenCalled();
});

test('earbuds that finish after a long silence are read anew', async () => {
  const { accessory, install, model, version } = await meet('ek38');
  const earbuds = accessory as Ek38Earbuds;
  earbuds.transfers = 'fallSilent';
  const ended = await install();
  await pass(119);
  expect(ended).not.toHaveBeenCalled();
  await pass(10);
  expect(ended.mock.calls).toEqual([[false]]);
  expect(text()).toBe('Failed to install the firmware. Please reinstall');
  earbuds.install(new TextEncoder().encode('EK38 firmware EK38220608V0\n'));
  phone.emit('plumage_airoha/fota', { state: 'SUCCESS' });
  await pass(5);
  expect([model.isConnected, version()]).toEqual([true, 'EK38220608V0']);
});

test('the EK44 sheet warns from the first progress on', async () => {
  const { install, model } = await meet('ek44');
  const tell = (code: number) => phone.callApp('bluetooth_le/methods', 'otaCallback', code);
  vi.spyOn(model as TwsEK44EarphoneModel, 'toOta').mockResolvedValue();
  const wait = 'Getting ready, please wait...';
  const warned = (said: string) => `${said}\nDon't switch off the earphones!`;
  const installing = warned('Installation in progress, please do not leave the page');
  await install();
  const seen: unknown[] = [text()];
  for (const code of [1001, 0, 37, 100, 1002]) {
    await tell(code);
    await pass(0);
    seen.push(text());
  }
  expect(seen).toEqual([wait, wait, wait, installing, installing, warned('Updated')]);

  await pass(2);
  await install();
  await tell(-99);
  await pass(0);
  expect(text()).toBe(wait);
  expect(showErrorToast).toHaveBeenCalledWith('Upgrade failed');
});

test('the VU40 sheet counts in hundredths, and never back', async () => {
  const { install } = await meet('vu40');
  phone.serve('plumage_qualcomm/method', { startOta() {} });
  await install();
  const seen = [42, 41, 42.256, null].map((progress) => {
    phone.emit('plumage_qualcomm/ota_state', { state: 'updating', progress });
    return sheets.at(-1)?.percent();
  });
  expect(seen).toEqual(['42.0%', '42.0%', '42.26%', '42.26%']);
  phone.emit('plumage_qualcomm/ota_state', { state: 'success' });
  await pass(2);
});

test.each<[string, (url?: string) => Partial<UpdatableModel>, unknown[]]>([
  [
    'is not written when another cooler has come',
    () => ({ address: 'another' }),
    [false, 'Upgrade failed', 'Disconnect'],
  ],
  [
    'is not written when another one is on offer',
    () => ({ updateData: { FileUrl: 'https://files.example/other.bin' } }),
    [false, 'Upgrade failed', undefined],
  ],
  [
    'is not written when none is on offer any more',
    () => ({ hasNewFirmware: false }),
    [false, 'Upgrade failed', undefined],
  ],
  [
    'is written when only its address was signed anew',
    (url) => ({ updateData: { FileUrl: `${url}?sign=2` } }),
    [true, 'Updated', undefined],
  ],
])('a firmware that has come %s', async (_, change, [isTaken, ...said]) => {
  const { install, model } = await meet('cooler');
  const startOta = vi.spyOn(model, 'startOta').mockResolvedValue(true);
  bring(20_000, () => Object.assign(model, change(model.updateData?.FileUrl)));
  expect((await install()).mock.calls).toEqual([[isTaken]]);
  expect(startOta).toHaveBeenCalledTimes(Number(isTaken));
  expect([text(), vi.mocked(showErrorToast).mock.lastCall?.[0]]).toEqual(said);
  expect(await phone.disk.read('/documents/firmwares/cooler_firmware.bin')).toBeUndefined();
});

test.each(['ek38', 'vu40', 'ek44'])(
  '%s: a firmware doesn’t reach another pair that comes at the last moment',
  async (kind) => {
    const { install, model } = await meet(kind);
    const startOta = model.startOta.bind(model);
    vi.spyOn(model, 'startOta').mockImplementation((...file) => {
      const end = startOta(...file);
      Object.assign(model, { connectedDevice: { address: 'another' } });
      return end;
    });
    const invoke = vi.spyOn(phone, 'invoke');
    expect((await install()).mock.calls).toEqual([[false]]);
    expect(JSON.stringify(invoke.mock.calls)).not.toContain('another');
  },
);
