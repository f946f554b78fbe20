import { AccessoryPage } from '../kit/accessory/accessory_page';
import { useModel } from '../kit/change_notifier';
import { ColorPieceWidget } from '../kit/colors/color_piece_widget';
import { ColorSetting } from '../kit/colors/color_setting';
import { ChoiceRow, SwitchRow } from '../kit/lists/value_rows';
import { Log } from '../kit/log';
import { S } from '../text/s';
import { headsetLight, speeds } from './headset_light';
import { headsetMode } from './headset_mode';
import { headsetModel } from './headset_model';

const modes = () => [S.headsetPlayMusicMode, S.headsetPlayGamingMode];

/** The light of the headset. What is changed while the headset is away waits for it. */
export default function HeadsetLightWidget() {
  const model = useModel(headsetModel());
  const { isConnected } = model;
  const { isGame } = headsetMode;
  const { isOn, speed } = headsetLight;
  const send = () => {
    model.notifyListeners();
    void model.sendLedColorParam();
  };
  const pickColor = ([color = 0]: number[]) => {
    headsetLight.setColor(isGame, color);
    const colors = [false, true].map(headsetLight.storedColorOf);
    Log.i('HeadsetLightWidget', `colorPickUp: ${colors.join(' , ')}`);
    send();
  };

  return (
    <AccessoryPage
      title={S.coolerLightSetting}
      connected={isConnected}
      notice={!isConnected && S.headsetDisconnect}
    >
      <section>
        <SwitchRow
          title={S.headsetLightEffect}
          isOn={isOn}
          onChanged={(on) => {
            headsetLight.isOn = on;
            send();
          }}
        />
      </section>
      {isOn && (
        <section>
          <ChoiceRow
            title="headsetLightPlayMode"
            description={S.headsetLightPlayModeDesc}
            items={modes}
            selected={Number(isGame)}
            height={204}
            onChosen={(index) => void model.setPlayMode(index === 1)}
          />
          <ChoiceRow
            title="coolerLightEffectMode"
            value={S.lightEffectColorMode2}
            items={() => []}
            onChosen={() => {}}
          />
          <ChoiceRow
            title="coolerLightEffectSpeed"
            items={speeds}
            selected={speed}
            onChosen={(index) => {
              headsetLight.speed = index;
              send();
            }}
          />
          <ColorSetting>
            <ColorPieceWidget
              type={2}
              colorModel="ONE_COLOR"
              selectedColors={[headsetLight.colorOf(isGame)]}
              onChanged={pickColor}
            />
          </ColorSetting>
        </section>
      )}
    </AccessoryPage>
  );
}
