import { useCallback, useEffect, useState } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { TryAgain } from '../../kit/lists/try_again';
import { S } from '../../text/s';
import type { SoundBean } from '../../web/tws_repository';
import { EarbudPage } from '../earbud_page';
import { TwoWaySwitch } from '../two_way_switch';
import { chooseVoice } from '../voice/choose_voice';
import { showRofsInstallDialog } from '../voice/show_rofs_install_dialog';
import { useSample } from '../voice/use_sample';
import { VoiceItem } from '../voice/voice_item';
import voiceStyles from '../voice/voice_item.module.css';
import { canInstall } from './can_install';
import type { TwsEarphoneModel } from './tws_earphone_model';
import { twsEarphoneModel } from './tws_earphone_model';
import styles from './tws_earphone_voice_page.module.css';

const CHINESE = 0;
const ENGLISH = 1;

/** The language and the voice of the EK38 earbuds' prompts. English has one voice of its own. */
export default function TwsEarphoneVoicePage() {
  const model = useModel(twsEarphoneModel());
  const { deviceBean: bean, state, soundList } = model;
  const { playing, play } = useSample();
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(async () => setHasFailed(!(await model.getTwsSoundList())), [model]);

  // The packs on offer depend on the firmware.
  useEffect(() => {
    const timer = setTimeout(load, 100);
    return () => clearTimeout(timer);
  }, [load, bean.version]);

  return (
    <EarbudPage title={S.hint_sound} state={state}>
      <section className={styles.language}>
        <strong>{S.hint_sound}</strong>
        <TwoWaySwitch
          width={186}
          state={state}
          value={bean.voiceMode}
          left={{ value: CHINESE, label: S.chinese_language }}
          right={{ value: ENGLISH, label: S.english_language }}
          onChanged={(mode) => model.changeVoiceMode(mode)}
        />
      </section>
      {bean.voiceMode === ENGLISH && (
        <section className={voiceStyles.voices}>
          <VoiceItem title={S.originalEnglish} description="Game mode on, ready to fight" isUsed />
        </section>
      )}
      {bean.voiceMode !== ENGLISH && !soundList && hasFailed && <TryAgain onRetry={load} />}
      {bean.voiceMode !== ENGLISH && !!soundList?.SoundList.length && (
        <section className={voiceStyles.voices}>
          {soundList.SoundList.map((sound) => {
            const { ID, Title, Description, SoundType, VideoUrl } = sound;
            return (
              <VoiceItem
                key={ID}
                title={Title}
                description={Description}
                isPlaying={!!playing && playing === VideoUrl}
                onPlay={VideoUrl ? () => play(VideoUrl) : undefined}
                isUsed={SoundType === bean.voiceIndex}
                disable={state !== 'CONNECTED' || bean.voiceMode === -1}
                onUse={() => void install(sound, model)}
              />
            );
          })}
        </section>
      )}
    </EarbudPage>
  );
}

async function install(sound: SoundBean, model: TwsEarphoneModel) {
  // Another pair may come meanwhile.
  const { address } = model;
  if (!canInstall(model.deviceBean) || !(await showRofsInstallDialog(sound, model))) return;
  if (sound.SoundType !== undefined) chooseVoice(sound.SoundType, model, address);
}
