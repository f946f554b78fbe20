import { useModel } from '../../app/kit/change_notifier';
import { ask } from '../../app/kit/dialogs/ask';
import { openPage } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { PadPage } from '../kit/pad_page';
import { ConfigLoadComponent, ConfigOnBoardComponent, RowsCard } from '../kit/profile_rows';
import { useProfileList } from '../lists/profile_list';
import { ProfilesCard } from '../lists/profiles_card';
import { usePad } from '../pad/use_pad';
import type { ConfigEntry } from '../server/profile_entries';
import ConfigsConfigWidget from './configs_config_widget';
import { DeviceConfigs } from './device_configs';

/** The configurations that the user has made for the pad. */
export default function PrismoDeviceConfig1s() {
  const pad = useModel(usePad());
  const configs = useProfileList(
    () => new DeviceConfigs(pad, (edited) => openPage(<ConfigsConfigWidget {...edited} />).closed),
  );
  const { server } = configs;
  const { rows, onBoard } = configs.shown;

  const turn = async (profile: ConfigEntry, isOn: boolean) => {
    const isSure = await ask({
      title: () => S.tip,
      content: () => (isOn ? S.overlay_tip : S.restoresDefaults),
      yes: () => S.ok,
      no: () => S.cancel,
    });
    if (isSure) await configs.apply(isOn ? profile : undefined);
  };
  const menu = {
    edit: (profile: ConfigEntry) => configs.edit(profile),
    delete: ({ id }: ConfigEntry) => configs.remove(id, server.delConfig),
    rename: ({ id }: ConfigEntry) => configs.rename((name) => server.renameConfig(id, name)),
    share: (profile: ConfigEntry) => configs.share(profile),
  };
  return (
    <PadPage title={S.game_pad_config_setting}>
      {configs.profiles && (
        <RowsCard>
          <ConfigOnBoardComponent
            name={onBoard?.configName || S.Untitled}
            onOpen={() => void configs.editOnBoard()}
          />
        </RowsCard>
      )}
      <ProfilesCard
        title={S.custom_config}
        list={configs}
        onImport={() => void configs.import()}
        onAdd={() => void configs.add()}
      >
        {rows.map(({ profile, isOn }) => (
          <ConfigLoadComponent
            key={profile.id}
            name={profile.configName}
            isOn={isOn}
            onSwitch={(isOn) => void turn(profile, isOn)}
            onMenu={(choice) => void menu[choice](profile)}
          />
        ))}
      </ProfilesCard>
    </PadPage>
  );
}
