import { useModel } from '../../kit/change_notifier';
import { showSheet } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { InstallationView } from '../../update/installation_view';
import type { SoundBean } from '../../web/tws_repository';
import type { TwsEarphoneModel } from '../ek38/tws_earphone_model';
import { VoicePackInstallation } from './voice_pack_installation';

/** Time to see the sheet before the work begins, and to read how it ended. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 1000));

/**
 * Installs a voice pack under a sheet that only closes at the end. Answers whether the earbuds have
 * taken the pack.
 */
export async function showRofsInstallDialog(pack: SoundBean, model: TwsEarphoneModel) {
  const installation = new VoicePackInstallation(pack, model);
  const sheet = showSheet(<RofsLoadingWidget installation={installation} />, {
    dismissible: false,
  });
  await pause();
  return installation.run().finally(() => void pause().then(() => sheet.close()));
}

function RofsLoadingWidget({ installation }: { installation: VoicePackInstallation }) {
  const { title, content, progress } = useModel(installation);
  const text = content && S[content];
  return <InstallationView title={S[title]} text={text} progress={progress} lines={4} />;
}
