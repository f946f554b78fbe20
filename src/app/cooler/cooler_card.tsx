import styles from '../kit/accessory/cards.module.css';
import { DeviceCard, type DeviceModeBean, ModeTiles } from '../kit/accessory/device_card';
import { ProductCard } from '../kit/accessory/product_card';
import { useModel } from '../kit/change_notifier';
import { push } from '../kit/navigation/navigation';
import { DeviceKind, Util } from '../kit/util';
import { S } from '../text/s';
import { fanModeToSend, selectedTile } from './cooler_fan_modes';
import { coolerModel } from './cooler_model';

const openCooler = () => void push('coolerPage');

export function CoolerCard() {
  const model = useModel(coolerModel());
  const bean = model.coolerDeviceBean;
  const kind = Util.getVKDeviceType(bean.deviceName);
  if (!model.isConnected) return null;

  if (kind === DeviceKind.chillvane4Pro || kind === DeviceKind.gripfrost4Pro) {
    const isChillvane = kind === DeviceKind.chillvane4Pro;
    return (
      <ProductCard
        picture={isChillvane ? 'home_product_image_cl62' : 'home_product_image_cl61'}
        title={model.getTitle(kind).replaceAll('\n', '')}
        subtitle="制冷背夹"
        onTap={openCooler}
      />
    );
  }

  const changeMode = (index: number) => {
    const fanMode = fanModeToSend(bean, index);
    if (fanMode !== undefined) model.setFanMode(fanMode);
  };
  return (
    <DeviceCard
      height={240}
      picture={model.getImage()}
      kind={S.coolerDisconnectTitle}
      name={model.getTitle()}
      onTap={openCooler}
    >
      <p className={styles.temperature}>
        <span>
          {S.motion_control} <em>{feeling(bean.temperature)}</em>
        </span>
        <span>
          {S.coolerTemperature} <em>{bean.temperature ?? '-'} °C</em>
        </span>
      </p>
      <ModeTiles
        modes={modes(kind, model.isAiCooler)}
        selected={selectedTile(bean)}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}

function feeling(temperature?: number) {
  if (temperature === undefined) return '-';
  if (temperature <= 3) return S.motion_cold;
  if (temperature <= 10) return S.motion_slightly_cool;
  if (temperature <= 20) return S.motion_senseless;
  if (temperature <= 35) return S.motion_slightly_hot;
  return S.motion_hot;
}

function modes(kind: number, isAi: boolean): (DeviceModeBean | undefined)[] {
  const smart = { modeName: S.coolerModeSmart, modeIcon: 'cooler_mode_smart' };
  if (kind === DeviceKind.gripfrost3Pro)
    return [
      { modeName: S.cooler_fan_mode1, modeIcon: 'icon_cooler_mode_mute' },
      { modeName: S.cooler_fan_mode2, modeIcon: 'cooler_mode_cold' },
      smart,
    ];
  if (kind === DeviceKind.chillvane3Pro)
    return [{ modeName: S.manual, modeIcon: 'icon_cooler_mode_manual' }, smart];
  return [
    isAi ? smart : undefined,
    { modeName: S.coolerModeExtremeCold, modeIcon: 'cooler_mode_cold' },
    { modeName: S.coolerModeFrozen, modeIcon: 'cooler_mode_more_colder' },
  ];
}
