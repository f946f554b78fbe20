import styles from '../kit/accessory/cards.module.css';
import { DeviceCard, ModeTiles } from '../kit/accessory/device_card';
import { ProductCard } from '../kit/accessory/product_card';
import { useModel } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { fanModeToSend, selectedTile } from './cooler_fan_modes';
import { coolerModel } from './cooler_model';

const openCooler = () => void push('coolerPage');

export function CoolerCard() {
  const model = useModel(coolerModel());
  if (!model.isConnected) return null;
  const { fan, cardPicture } = model.coolerType;
  const { temperature, fanMode } = model.coolerDeviceBean;

  if (cardPicture)
    return (
      <ProductCard
        picture={cardPicture}
        title={model.getTitle().replaceAll('\n', '')}
        subtitle={S.coolerDisconnectTitle}
        onTap={openCooler}
      />
    );

  const changeMode = (index: number) => {
    Log.i('DeviceManagerPage', `click index: ${index}`);
    const mode = fanModeToSend(fan, fanMode, index);
    if (mode !== undefined) model.setFanMode(mode);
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
          {S.motion_control} <em>{feeling(temperature)}</em>
        </span>
        <span>
          {S.coolerTemperature} <em>{temperature ?? '-'} °C</em>
        </span>
      </p>
      <ModeTiles
        modes={fan.choices.map(({ isAi, label, icon }) =>
          isAi && !model.isAiCooler ? undefined : { modeName: S[label], modeIcon: icon },
        )}
        selected={selectedTile(fan, fanMode)}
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
