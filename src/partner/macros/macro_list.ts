import { whileLoading } from '../../app/kit/dialogs/loading_dialog';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { pause } from '../../app/kit/pause';
import { SpUtil } from '../../app/kit/sp_util';
import { S } from '../../app/text/partner_s';
import { ProfileList, type Store } from '../lists/profile_list';
import { importProfile } from '../lists/share_profile';
import { gamePadKeyName } from '../pad/definitions';
import type { Pad } from '../pad/pad';
import { say } from '../pad/pad_connection';
import { ConfigType, type MacroEntry, readMacro } from '../server/profile_entries';
import { applicationMacro } from './application_macro';
import type { MacroEditorProps } from './config_macro_widget';
import { MacroDraft } from './macro_draft';
import { macroRecord, type PadMacro } from './macro_record';
import { stepForms } from './macro_steps';

const newMacro: MacroEntry = {
  id: -1,
  inUse: false,
  runKey: 23,
  runKeyName: 'M1',
  isRepeat: 0,
  repeatTime: 100,
  macroName: '',
  macroJson: '',
};

const writing = () => S.writing;

/** The macros for a pad. Those in use are on the pad, one for each key that runs macros. */
export class MacroList extends ProfileList<MacroEntry> {
  constructor(
    pad: Pad,
    private readonly openEditor: (edited: MacroEditorProps) => Promise<unknown>,
  ) {
    super(pad, (server) => server.queryMacroList());
  }

  override async load(isQuiet?: boolean) {
    const isFirst = !this.profiles;
    await super.load(isQuiet);
    if (!this.profiles || this.isEditing) return;
    await this.settle();
    if (isFirst) await this.reSendMacro();
  }

  use({ id }: MacroEntry, inUse: boolean) {
    return this.put(
      () => {
        const macro = this.find(id);
        if (!macro || (inUse && this.isTaken(macro.runKey, id))) return undefined;
        this.leave(macro.runKey);
        return this.server.changeMacroInUse(id, inUse);
      },
      { id, inUse },
      writing,
    );
  }

  changeRunKey({ id }: MacroEntry, runKey: number) {
    return this.put(
      () => {
        const macro = this.find(id);
        if (!macro || (macro.inUse && this.isTaken(runKey))) return undefined;
        if (macro.inUse) this.leave(macro.runKey, runKey);
        return this.server.changeMacroRunkey(id, runKey, gamePadKeyName(runKey) ?? '');
      },
      { id, runKey },
    );
  }

  /** While a macro is changed, the pad runs it in place of the one in use. */
  async edit(macro = newMacro) {
    const { pad } = this;
    if (!(await this.canMake())) return;
    const run = (macro: MacroEntry) =>
      void pad.tryOut(() => applicationMacro(pad, { ...macro, inUse: true })).catch(say);
    this.leave(macro.runKey);
    const open = (store: Store<MacroEntry>) => {
      const draft = new MacroDraft(macro, pad.curDevice, stepForms[pad.macrosItemLen].maxRows, run);
      if (draft.isBroken) showErrorToast(S.profile_error);
      return this.openEditor({ draft, store });
    };
    await this.store(open, (edited) => this.send(edited));
    await this.settle();
    await this.reSendMacro();
  }

  async import() {
    if (!(await this.canMake())) return;
    const shared = await importProfile(this.pad, ConfigType.macro);
    const macro = shared && this.readShared(shared.configJson);
    if (macro) await this.add(macro);
  }

  private find(id: number) {
    return this.profiles?.find((macro) => macro.id === id);
  }

  /** Where the phone keeps which keys of the pad may run something else than the list has. */
  private get leftovers() {
    return `leftMacros_${this.pad.devUuid}`;
  }

  private get left() {
    return SpUtil.getStringList(this.leftovers, []);
  }

  private leave(...runKeys: number[]) {
    const left = new Set([...this.left, ...runKeys.map(String)]);
    void SpUtil.putStringList(this.leftovers, [...left]);
  }

  /** Lets those keys run what the list has. If the pad or the server is away, a later list does so. */
  private async settle() {
    const { left } = this;
    if (left.length && !this.isUnsure) void SpUtil.remove(this.leftovers);
    for (const runKey of left.map(Number)) {
      const used = this.profiles?.find((macro) => macro.inUse && macro.runKey === runKey);
      await this.applicateMacro(used ?? { ...newMacro, runKey });
    }
  }

  /** Puts those in use on the pad again. */
  private async reSendMacro() {
    const used = this.profiles?.filter(({ inUse }) => inUse) ?? [];
    const send = async () => {
      await pause(100);
      for (const { id } of used) {
        // It may have been switched off, or moved to another key, meanwhile.
        const macro = this.find(id);
        if (macro?.inUse) await this.applicateMacro(macro);
        await pause(200);
      }
    };
    if (!used.length || this.pad.closed) return;
    await whileLoading(send(), { words: writing }).catch(say);
  }

  /** Never fails: the user reads that the pad doesn't have it. */
  private async applicateMacro(macro: PadMacro) {
    try {
      await applicationMacro(this.pad, macro);
    } catch (error) {
      say(error);
      if (!macro.inUse) this.leave(macro.runKey);
      if (!this.pad.closed) showErrorToast(S.error);
    }
  }

  private send(macro: MacroEntry) {
    if (macro.id === newMacro.id) return this.add(macro);
    const isDouble = macro.inUse && this.isTaken(macro.runKey, macro.id);
    if (isDouble) return this.add({ ...macro, inUse: false });
    return this.put(() => this.server.changeMacro(macro), macro);
  }

  private add({ id, ...macro }: MacroEntry) {
    return this.change(() => this.server.addMacro(macro), macro);
  }

  private readShared(configJson: string) {
    try {
      const macro = readMacro(JSON.parse(configJson));
      macroRecord({ ...macro, inUse: true }, this.pad.macrosItemLen);
      return { ...macro, inUse: false, runKeyName: gamePadKeyName(macro.runKey) ?? '' };
    } catch (error) {
      say(error);
      showErrorToast(S.profile_error);
      return undefined;
    }
  }

  /** Whether another macro is in use with this key, which the user is told then. */
  private isTaken(runKey: number, id?: number) {
    const isTaken = this.profiles?.some(
      (other) => other.inUse && other.runKey === runKey && other.id !== id,
    );
    if (isTaken) showErrorToast(S.prismo_newconfig_macro_inuse_exist);
    return isTaken;
  }
}
