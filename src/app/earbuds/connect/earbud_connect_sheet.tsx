import type { ComponentChildren } from 'preact';
import type { BluetoothDeviceBean } from '../../bluetooth/bluetooth_device_bean';
import { ConnectSheet, Progress, useHasTried } from '../../bluetooth/connect_sheet';
import styles from '../../bluetooth/connect_sheet.module.css';
import { type ChangeNotifier, useModel } from '../../kit/change_notifier';
import { SvgImage } from '../../kit/image_util';
import { useClose } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import type { EarbudFamily } from '../earbud_families';
import type { PeripheralState } from '../peripheral_state';
import { ProductDetail } from './product_detail';

export interface ConnectableEarbuds extends ChangeNotifier {
  state: PeripheralState;
  scanDevice?: BluetoothDeviceBean;
  /** They could not be connected, and haven't been heard since. */
  isMissed?: boolean;
  connectedDevice?: BluetoothDeviceBean;
  /** The scan has met earbuds that wait for new firmware and can't be connected without it. */
  otaMode?: boolean;
  scan(): void;
  stopScan(): void;
  connect(): void;
}

/** What the sheet is closed with when the user wants to update earbuds that can't be connected. */
export const NEED_OTA = 'needOta';

interface EarbudConnectSheetProps {
  family: EarbudFamily;
  model: ConnectableEarbuds;
}

/** Follows the earbuds from the search, which its opener starts, to the connection. */
export function EarbudConnectSheet({ family, model }: EarbudConnectSheetProps) {
  const { state, scanDevice, connectedDevice } = useModel(model);
  const close = useClose<typeof NEED_OTA>();
  const { name, isNamedWhenFound, isCoBranded, showsDetail } = family;
  const device = connectedDevice ?? scanDevice;
  const hasTried = useHasTried(state === 'CONNECTING', state === 'SCANING');
  const isDetailed = showsDetail && device && !['SCANING', 'DISCONNECTED'].includes(state);

  const steps: Record<PeripheralState, ComponentChildren> = {
    SCANING: <Progress text={S.scanning} />,
    SCANEND: model.otaMode ? (
      <>
        <p className={styles.warning}>
          <SvgImage name="tip_warning" size={13} />
          {S.firmwareNeedsUpdate}
        </p>
        <button type="button" className={styles.update} onClick={() => close(NEED_OTA)}>
          {S.appUpdateFinish}
        </button>
      </>
    ) : (
      <>
        {hasTried && <p>{S.timeoutConnectError}</p>}
        <button type="button" disabled={!scanDevice} onClick={() => model.connect()}>
          {S.connectNow}
        </button>
      </>
    ),
    CONNECTING: <Progress text={S.connecting} />,
    CONNECTED: (
      <button type="button" onClick={() => close()}>
        {S.finish}
      </button>
    ),
    DISCONNECTED: (
      <>
        <p>{S.timeoutConnectError}</p>
        <button type="button" onClick={() => model.scan()}>
          {S.retry}
        </button>
      </>
    ),
  };

  return (
    <ConnectSheet
      title={isNamedWhenFound && !device ? S.headsetTitle : name}
      picture={family.searchedPicture ?? family.picture}
      detail={isDetailed && <ProductDetail device={device} />}
      status={steps[state]}
      isCoBranded={isCoBranded}
      hasLogo={isCoBranded && !showsDetail}
      onClose={() => close()}
    />
  );
}
