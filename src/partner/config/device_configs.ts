import { whileLoading } from '../../app/kit/dialogs/loading_dialog';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { S } from '../../app/text/partner_s';
import { ProfileList, type Store } from '../lists/profile_list';
import { importProfile, shareProfile } from '../lists/share_profile';
import type { Pad } from '../pad/pad';
import { GamepadSet30 } from '../record/gamepad_set30';
import { toConfigJson, toGamepadSet30 } from '../record/general_gamepad_set';
import { isOnPad, readProfile } from '../record/profiles';
import { type ConfigEntry, ConfigType } from '../server/profile_entries';
import type { ConfigsConfigProps, SavedConfig } from './configs_config_widget';
import { copyCurves, EDITED, forgetCurves } from './sticks/stick_curve_save';

const NEW = -1;
const { gamepad } = ConfigType;

type Edited = Pick<ConfigEntry, 'id' | 'configJson'>;

/** Ends when the editor has closed. The configuration is changed meanwhile, and so is the pad. */
type Editor = (edited: ConfigsConfigProps) => Promise<unknown>;

/** The user's configurations for a pad, and which of them it works with. */
export class DeviceConfigs extends ProfileList<ConfigEntry> {
  constructor(
    pad: Pad,
    private readonly openEditor: Editor,
  ) {
    super(pad, (server) => server.queryConfigList(gamepad));
  }

  /** The profiles as they are listed, and the one that the pad holds. */
  get shown() {
    const { pad, profiles = [] } = this;
    let onBoard: ConfigEntry | undefined;
    const rows = profiles.map((profile) => {
      const set = readProfile(profile.configJson, pad);
      if (set && isOnPad(set, pad)) onBoard = profile;
      // Of those with the same name, the later ones are on as well.
      return { profile, isOn: profile.configName === onBoard?.configName };
    });
    return { rows, onBoard };
  }

  /** Lets the pad work with a profile, or without one as it did when it was new. */
  async apply(profile?: ConfigEntry) {
    const set = this.read(profile?.configJson ?? '');
    if (!set) return;
    await whileLoading(this.write(set));
    await this.load();
  }

  add() {
    return this.edit({ id: NEW, configJson: '' });
  }

  /** Opens what the pad holds, be it one of the profiles or not. */
  editOnBoard() {
    return this.edit(
      () => this.shown.onBoard ?? { id: NEW, configJson: JSON.stringify(this.pad.record) },
    );
  }

  /** Whatever the user tries out, the pad ends with what it held before, unless that is what was saved. */
  async edit(profile: Edited | (() => Edited)) {
    const { pad, server } = this;
    if (!(await this.isAwaited())) return;
    const { id, configJson } = typeof profile === 'function' ? profile() : profile;
    const set = this.read(configJson);
    if (!set) return;
    const isNew = id === NEW;
    const staysOnPad = isNew || isOnPad(set, pad);
    // Some are left when the app was ended in the editor.
    forgetCurves();
    if (!isNew) copyCurves(id, EDITED);
    const before = new GamepadSet30(pad.record);
    const { motorSpeedIdx } = pad;
    const open = (store: Store<SavedConfig>) => this.openEditor({ isNew, set, store });
    const send = async (saved: SavedConfig) => {
      const changed = { id, configJson: saved.configJson };
      const stored = await (isNew
        ? this.put(() => server.addConfig(gamepad, saved), saved)
        : this.put(() => server.changeConfig(changed), changed));
      if (stored) copyCurves(EDITED, stored.id);
      return stored;
    };
    const isStored = await this.store(open, send);
    forgetCurves();
    if (!isStored) pad.motorSpeedIdx = motorSpeedIdx;
    await whileLoading(this.write(isStored && staysOnPad ? set : before));
    if (isStored) return;
    // A list without news is read in the background: a slow server holds up nobody.
    await this.load(true);
  }

  async share({ configName, configJson }: ConfigEntry) {
    const { pad, server } = this;
    const set = this.read(configJson);
    if (!set) return;
    const shared = { configName, configJson: toConfigJson(set, pad) };
    await shareProfile(server.createShareCode(gamepad, shared));
  }

  async import() {
    const { pad, server } = this;
    if (!(await this.canMake())) return;
    const shared = await importProfile(pad, gamepad);
    const set = shared && toGamepadSet30(shared.configJson);
    if (!set) return;
    const { configName } = shared;
    const configJson = JSON.stringify(set.toList(pad));
    const added = { configName, configJson };
    await this.put(() => server.addConfig(gamepad, added), added);
  }

  override get isKnown() {
    return super.isKnown && this.pad.configLength > 0;
  }

  /** What the pad holds may have changed with every list. */
  protected override async connect() {
    await super.connect();
    await this.pad.getDeviceConfig();
  }

  private read(configJson: string) {
    const set = readProfile(configJson, this.pad);
    if (!set) showErrorToast(S.profile_error);
    return set;
  }

  private async write(set: GamepadSet30) {
    try {
      await this.pad.apply(set);
    } catch (error) {
      this.tellFailure(error);
    }
  }
}
