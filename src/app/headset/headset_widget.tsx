import { AccessoryHome, AccessoryRow, ConnectionButton } from '../kit/accessory/accessory_home';
import { AccessoryPage } from '../kit/accessory/accessory_page';
import { BatteryWidget } from '../kit/buttons/battery_widget';
import { SegmentedSwitch } from '../kit/buttons/segmented_switch';
import { Spinner } from '../kit/buttons/spinner';
import { useModel } from '../kit/change_notifier';
import { MoreButton } from '../kit/dialogs/more_button';
import { SingleChoiceDialog } from '../kit/dialogs/single_choice_dialog';
import { showErrorToast, showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { checkHeadsetUpdate, getGenerateVersion } from './check_headset_update';
import { connectHeadset } from './connect_headset';
import { headsetMode } from './headset_mode';
import { type HeadsetModel, headsetModel } from './headset_model';
import styles from './headset_widget.module.css';

const MUSIC = 0;
const GAME = 1;

/** The home page of the gaming headset. */
export default function HeadsetWidget() {
  const model = useModel(headsetModel());
  const { device, isConnected, isScanning, battery } = model;
  const mode = headsetMode.isGame ? GAME : MUSIC;
  return (
    <AccessoryPage
      title={S.headsetTitle}
      connected={isConnected}
      notice={!isConnected && S.headsetDisconnect}
      actions={
        mode === MUSIC && (
          <MoreButton items={() => [S.lhdcTitle]} onChosen={() => void showLhdcSwitch(model)} />
        )
      }
    >
      <AccessoryHome
        picture={isConnected ? 'headset_detail_bg' : 'headset_detail_disconnect_bg'}
        modes={
          <div className={styles.modes}>
            <SegmentedSwitch
              segments={[
                { value: MUSIC, label: S.headsetPlayMusicMode, icon: 'icon_music' },
                { value: GAME, label: S.headsetPlayGamingMode, icon: 'icon_game' },
              ]}
              value={isConnected ? mode : undefined}
              disable={!isConnected}
              onChanged={(chosen) => void model.setPlayMode(chosen === GAME)}
            />
          </div>
        }
        name={device?.name ?? ''}
      >
        <AccessoryRow title={S.batteryStr}>
          {isConnected ? <BatteryWidget level={battery} /> : <span>--</span>}
        </AccessoryRow>
        <AccessoryRow
          title={S.coolerLightSetting}
          isLink={isConnected}
          onTap={() => void push('headsetLightPage')}
        />
        <AccessoryRow
          title={S.coolerFirmwareVersion}
          hasNews={isConnected && model.hasNewFirmware}
          onTap={() => void updateFirmware(model)}
        >
          <span>{isConnected ? getGenerateVersion(device?.version ?? '') : '--'}</span>
        </AccessoryRow>
        {isScanning ? (
          <div className={styles.search}>
            <Spinner size={32} />
          </div>
        ) : (
          <ConnectionButton
            isConnected={isConnected}
            onTap={() => void (isConnected ? disconnect(model) : connectHeadset())}
          />
        )}
      </AccessoryHome>
    </AccessoryPage>
  );
}

/** Lets the user choose how the headset plays music. */
async function showLhdcSwitch(model: HeadsetModel) {
  const chosen = await SingleChoiceDialog.showDialog(
    'lhdcTitle',
    headsetMode.hasLhdc ? 0 : 1,
    () => [S.editMacroOn, S.lightEffectColorMode8],
    { height: 204 },
  );
  if (chosen === undefined) return;
  Log.i('HeadsetWidget', `showLhdcSwitch: ${chosen}`);
  await model.setPlayMode(false, chosen === 0);
}

async function updateFirmware(model: HeadsetModel) {
  if (!model.isConnected) return showToast(`${S.headsetTitleCard} ${S.notConnected}`);
  const { AppUpdateUtil } = await import('../update/app_update_util');
  const version = model.device?.version ?? '';
  await AppUpdateUtil.updateByHand(model, () => checkHeadsetUpdate(model, version, false));
}

async function disconnect(model: HeadsetModel) {
  if (!(await model.removeBond())) showErrorToast(S.timeoutConnectError);
}
