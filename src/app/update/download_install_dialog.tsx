import { useModel } from '../kit/change_notifier';
import { showSheet } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { modelToDeviceName } from './device_texts';
import { FirmwareInstallation, type UpdatableAccessory } from './firmware_installation';
import { InstallationView } from './installation_view';

/** Time to read how the installation ended. */
const CLOSES_AFTER = 2000;
const CLOSES_UNKNOWN_AFTER = 6000;

/** Installs the firmware on offer under a sheet that only closes at the end. */
export async function showDownloadInstall(accessory: UpdatableAccessory) {
  const installation = new FirmwareInstallation(accessory);
  const sheet = showSheet(<DownloadInstallDialog {...{ installation, accessory }} />, {
    dismissible: false,
  });
  await installation.run();
  const isUnknown = installation.status === 'updateUnknown';
  setTimeout(sheet.close, isUnknown ? CLOSES_UNKNOWN_AFTER : CLOSES_AFTER);
}

interface DownloadInstallDialogProps {
  installation: FirmwareInstallation;
  accessory: UpdatableAccessory;
}

function DownloadInstallDialog({ installation, accessory }: DownloadInstallDialogProps) {
  const { status, progress } = useModel(installation);
  const title = modelToDeviceName(accessory);
  return <InstallationView title={title} text={S[status]} progress={progress} lines={2} />;
}
