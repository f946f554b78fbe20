import { openPage } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { ConfigSwitchComponent, RowsCard } from '../kit/profile_rows';
import { SelectButton } from '../kit/theme_button';
import { useProfileList } from '../lists/profile_list';
import { ProfilesCard } from '../lists/profiles_card';
import { usePad } from '../pad/use_pad';
import type { ConfigEntry } from '../server/profile_entries';
import { builtInLights } from './built_in_lights';
import { DeviceLights } from './device_lights';
import styles from './lights.module.css';
import { PrismoNewConfigLightWidget } from './prismo_new_config_light_widget';

const MOST_LISTED = 15;

/** What the pad's lights show: a built-in light, or one of the user's own. */
export default function PrismoLightConfig() {
  const pad = usePad();
  const lights = useProfileList(
    () =>
      new DeviceLights(
        pad,
        (edited) => openPage(<PrismoNewConfigLightWidget {...edited} />).closed,
      ),
  );
  const { server, active, idle, builtIn } = lights;
  const menu = {
    edit: (light: ConfigEntry) => lights.edit(light),
    delete: ({ id }: ConfigEntry) => lights.remove(id, server.delConfig),
    rename: ({ id }: ConfigEntry) => lights.rename((name) => server.renameConfig(id, name)),
    share: undefined,
  };
  const row = (light: ConfigEntry) => (
    <ConfigSwitchComponent
      key={light.id}
      name={light.configName}
      isOn={light === active}
      onSwitch={(isOn) => void lights.turnOn(isOn ? light : undefined)}
      onMenu={(choice) => void menu[choice]?.(light)}
    />
  );
  return (
    <PadPage title={S.game_pad_light_setting}>
      {active && <RowsCard>{row(active)}</RowsCard>}
      {!active && builtIn && (
        <ConfigBackground className={styles.current}>
          <strong>{S.current_config}</strong>
          {builtIn.name()}
        </ConfigBackground>
      )}
      <ConfigBackground>
        <h2 className={styles.title}>{S.prismo_newconfig_light_effect_Select}</h2>
        <div className={styles.builtIn}>
          {builtInLights.map((light, index) => (
            <SelectButton
              key={index}
              text={light.name()}
              selected={light === builtIn}
              isFilled
              onTap={() => void lights.chooseBuiltIn(index)}
            />
          ))}
        </div>
      </ConfigBackground>
      <ProfilesCard
        title={S.custom_light_config}
        list={lights}
        isFull={idle.length >= MOST_LISTED}
        onAdd={() => void lights.add()}
      >
        {idle.map(row)}
      </ProfilesCard>
    </PadPage>
  );
}
