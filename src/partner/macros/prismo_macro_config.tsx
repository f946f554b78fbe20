import { openPage } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { askForRunKey } from '../keys/ask_for_keys';
import { PadPage } from '../kit/pad_page';
import { MacroUseWidget, type MenuRet, RowsCard } from '../kit/profile_rows';
import { useProfileList } from '../lists/profile_list';
import { ProfilesCard } from '../lists/profiles_card';
import { shareProfile } from '../lists/share_profile';
import { usePad } from '../pad/use_pad';
import { ConfigType, type MacroEntry } from '../server/profile_entries';
import ConfigMacroWidget, { type MacroEditorProps } from './config_macro_widget';
import { MacroList } from './macro_list';
import styles from './prismo_macro_config.module.css';

const openEditor = (edited: MacroEditorProps) => openPage(<ConfigMacroWidget {...edited} />).closed;

/** The macros for the pad: first those that its keys run. */
export default function PrismoMacroConfig() {
  const pad = usePad();
  const list = useProfileList(() => new MacroList(pad, openEditor));
  const { profiles, server } = list;

  const row = (macro: MacroEntry) => {
    const { id, macroName, inUse, runKey, runKeyName } = macro;
    const shared = { configName: macroName, configJson: JSON.stringify(macro) };
    const menu: Record<MenuRet, () => unknown> = {
      edit: () => list.edit(macro),
      delete: () => list.remove(id, server.delMacro),
      rename: () => list.rename((name) => server.changeMacroName(id, name)),
      share: () => shareProfile(server.createShareCode(ConfigType.macro, shared)),
    };
    const changeRunKey = async () => {
      const chosen = await askForRunKey(runKey);
      if (chosen !== undefined) await list.changeRunKey(macro, chosen);
    };
    return (
      <MacroUseWidget
        key={id}
        name={macroName}
        isOn={inUse}
        runKeyName={runKeyName}
        onRunKey={changeRunKey}
        onSwitch={(isOn) => void list.use(macro, isOn)}
        onMenu={(choice) => void menu[choice]()}
      />
    );
  };

  const used = profiles?.filter(({ inUse }) => inUse).map(row);
  return (
    <PadPage title={S.game_pad_macros_setting}>
      <RowsCard>
        {used?.length ? (
          used
        ) : (
          <p className={styles.none}>
            <strong>{S.current_macros}</strong>
            {profiles && S.key_C}
          </p>
        )}
      </RowsCard>
      <ProfilesCard
        title={S.macros_list}
        list={list}
        onImport={() => void list.import()}
        onAdd={() => void list.edit()}
      >
        {profiles?.filter(({ inUse }) => !inUse).map(row)}
      </ProfilesCard>
    </PadPage>
  );
}
