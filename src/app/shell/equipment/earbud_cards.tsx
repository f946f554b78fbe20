import { system } from '../../../plugins/phone/system';
import { useModel } from '../../kit/change_notifier';
import { ImageUtil } from '../../kit/image_util';
import { S } from '../../text/s';
import { push } from '../navigation';
import { ProviderManager } from '../provider_manager';
import styles from './cards.module.css';
import { DeviceCard, LightToggle, ModeTiles } from './device_card';
import { gameAndMusicModes } from './gear_cards';
import { ProductCard } from './product_card';

const noiseControlModes = () => [
  { modeName: S.ek_40_reduce_noise_model_1, modeIcon: 'icon_denoise' },
  { modeName: S.ek_40_reduce_noise_model_2, modeIcon: 'icon_normal' },
  { modeName: S.ek_40_reduce_noise_model_3, modeIcon: 'icon_fully' },
];

export function Ek38Card() {
  const model = useModel(ProviderManager.twsEarphoneModel);
  const bean = model.deviceBean;
  if (model.state !== 'CONNECTED') return null;

  const changeMode = (index: number) => {
    const mode = index === 0 ? 1 : 0;
    if (bean.processMode === mode) return;
    // The model keeps the old mode for the case that the earbuds refuse, so it goes first.
    model.changeProcessMode(mode);
    bean.processMode = mode;
    model.notifyListeners();
    void system.mediumImpact();
  };
  const pictures = ['tws_earphone_white', 'tws_earphone_black', 'tws_earphone_korvane'];
  return (
    <DeviceCard
      height={204}
      picture={pictures[bean.appearanceMode] ?? 'tws_earphone_black'}
      kind={S.headsetTitle}
      name="Varnel Kite Tonelet"
      onTap={() => void push('twsEarphone')}
    >
      <ModeTiles
        modes={gameAndMusicModes()}
        selected={[1, 0].indexOf(bean.processMode)}
        disable={bean.processMode === -1}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}

export function Vu40Card() {
  const model = useModel(ProviderManager.twsNrEarphoneModel);
  if (model.state !== 'CONNECTED') return null;

  const changeMode = (mode: number) => {
    if (model.earphoneMode === mode) return;
    model.setEarphoneMode(mode);
    void system.mediumImpact();
  };
  const pictures = ['tws_nr_earphone_white', 'tws_nr_earphone_black', 'tws_nr_earphone_space'];
  return (
    <DeviceCard
      height={204}
      picture={pictures[model.deviceBean.appearanceMode] ?? 'tws_nr_earphone_black'}
      kind={S.headsetTitle}
      name="Varnel Kite Tonelet Pro"
      onTap={() => void push('twsNrEarphone')}
    >
      <ModeTiles modes={noiseControlModes()} selected={model.earphoneMode} onTap={changeMode} />
    </DeviceCard>
  );
}

export function Ek41Card() {
  const model = useModel(ProviderManager.twsEK41EarphoneModel);
  const lit = model.deviceBean.lightMode !== 0;
  if (model.state !== 'CONNECTED') return null;

  // These earbuds number noise reduction 1, normal 0 and transparent 2.
  const modeOfTile = [1, 0, 2];
  const changeMode = (index: number) => {
    const mode = modeOfTile[index] ?? 2;
    if (model.earphoneMode === mode) return;
    model.setEarphoneMode(mode);
    void system.mediumImpact();
  };
  const changeLight = () => {
    model.changeLightMode();
    void system.mediumImpact();
  };
  return (
    <DeviceCard
      height={204}
      picture={lit ? 'tws_ek41_earphone' : 'tws_ek41_earphone_off'}
      kind={S.headsetTitle}
      name="Varnel Kite Tonelet SE"
      light={<LightToggle on={lit} onTap={changeLight} />}
      onTap={() => void push('twsEK41Earphone')}
    >
      <ModeTiles
        modes={noiseControlModes()}
        selected={modeOfTile.indexOf(model.earphoneMode)}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}

const MusicServiceLogo = () => (
  <img className={styles.logo} src={ImageUtil.loadPng('music_service_audio_logo')} alt="" />
);

export function Ek44Card() {
  const { state, deviceBean } = useModel(ProviderManager.twsEK44EarphoneModel);
  if (state !== 'CONNECTED') return null;
  return (
    <ProductCard
      picture="home_product_image_ek44"
      title="Varnel Kite Tonelet Plus"
      titleSvgIcon={deviceBean.is24G ? 'home_icon_24g' : 'home_icon_bt'}
      subtitle={S.game_tws_earphones}
      topLeft={<MusicServiceLogo />}
      onTap={() => void push('twsEK44Earphone')}
    />
  );
}

export function Ek50Card() {
  const { state } = useModel(ProviderManager.twsEK50EarphoneModel);
  if (state !== 'CONNECTED') return null;
  return (
    <ProductCard
      picture="home_product_image_ek50"
      title="Varnel Kite Tonelet Max"
      subtitle={S.game_tws_earphones}
      topLeft={<MusicServiceLogo />}
      onTap={() => void push('twsEK50Earphone')}
    />
  );
}
