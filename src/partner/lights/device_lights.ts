import { showErrorToast } from '../../app/kit/dialogs/toast';
import { SpUtil } from '../../app/kit/sp_util';
import { S } from '../../app/text/partner_s';
import type { SavedConfig } from '../config/configs_config_widget';
import { dataOf, ProfileList, type Store } from '../lists/profile_list';
import type { Pad } from '../pad/pad';
import { say } from '../pad/pad_connection';
import { type ConfigEntry, ConfigType } from '../server/profile_entries';
import { builtInLights, newLight } from './built_in_lights';
import { fromJson } from './light_data';
import type { LightEditorProps } from './prismo_new_config_light_widget';
import { showLight } from './write_light';

const { light: LIGHT } = ConfigType;
const BUILT_IN = 'defalutLight';
const NONE = -1;

/** The user's own lights for a pad, and which light it shows. */
export class DeviceLights extends ProfileList<ConfigEntry> {
  /** A built-in light was chosen before the server had told which of the user's own is on. */
  private isEarly = false;
  /** What was on before the choice that the pad has yet to take. */
  private before?: { id?: number; index: number; isEarly: boolean };

  constructor(
    pad: Pad,
    private readonly openEditor: (edited: LightEditorProps) => Promise<unknown>,
  ) {
    super(pad, async (server) => {
      const { code, msg, data } = await server.queryDefaultConfig();
      return data ? server.queryConfigList(LIGHT) : { code, msg };
    });
  }

  /** The one of the user's own that is on. */
  get active() {
    return this.profiles?.find(({ activation }) => activation === 1);
  }

  get idle() {
    return this.profiles?.filter(({ activation }) => activation === 0) ?? [];
  }

  /** The built-in light that is on when none of the user's own is. */
  get builtIn() {
    return builtInLights[this.index];
  }

  private get index() {
    return SpUtil.getInt(BUILT_IN, NONE);
  }

  private get light() {
    const { active, builtIn } = this;
    return active ? fromJson(active.configJson) : builtIn?.light;
  }

  override async load(isQuiet?: boolean) {
    await super.load(isQuiet);
    if (!this.profiles) return;
    const { isEarly } = this;
    this.isEarly = false;
    if (isEarly) await this.turnOn();
    else if (!this.isEditing) await this.send();
  }

  /**
   * Turns on one of the user's own lights, or the built-in one. The pad needs no server for that; when it
   * doesn't take the light, the one before is on again.
   */
  async turnOn(profile?: ConfigEntry, index = this.index) {
    const { active, isEarly } = this;
    if (this.light) this.before ??= { id: active?.id, index: this.index, isEarly };
    this.choose(profile?.id, index);
    await this.send();
    const id = this.active?.id;
    if (id !== active?.id) dataOf(await this.server.setConfig(id));
  }

  chooseBuiltIn(index: number) {
    return this.turnOn(undefined, index);
  }

  add() {
    return this.edit();
  }

  /** Whatever the user tries out, the pad ends with the light that is on. */
  async edit(profile?: ConfigEntry) {
    const { server } = this;
    if (!(await this.canMake())) return;
    const light = profile ? fromJson(profile.configJson) : newLight;
    if (!light) showErrorToast(S.profile_error);
    const open = (store: Store<SavedConfig>) =>
      this.openEditor({ isNew: !profile, light: light ?? newLight, store });
    const send = (saved: SavedConfig) => {
      if (!profile) return this.put(() => server.addConfig(LIGHT, saved), saved);
      const changed = { id: profile.id, configJson: saved.configJson };
      return this.put(() => server.changeConfig(changed), changed);
    };
    await this.store(open, send);
    await this.send();
  }

  private choose(id: number | undefined, index: number) {
    if (index !== this.index) void SpUtil.putInt(BUILT_IN, index);
    this.profiles = this.profiles?.map((one) => ({ ...one, activation: Number(one.id === id) }));
    this.isEarly = !this.profiles;
    if (this.profiles) this.newestReading = undefined;
    this.notifyListeners();
  }

  private async send() {
    const { active, index, light, pad } = this;
    const isOn = () => this.active?.id === active?.id && this.index === index;
    if (active && !light) showErrorToast(S.profile_error);
    try {
      if (light) await showLight(pad, light, { keeps: true });
      if (isOn()) this.before = undefined;
    } catch (error) {
      say(error);
      if (!pad.closed) showErrorToast(S.error);
      const { before } = this;
      if (!before || !isOn()) return;
      this.before = undefined;
      this.choose(before.id, before.index);
      this.isEarly = before.isEarly;
      await this.send();
    }
  }
}
