import type { Subject } from '../kit/navigation/navigation_stack';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';
import type { updateKinds } from './update_kinds';

/** An accessory's model, to which the app can offer a firmware. */
export interface UpdatableModel extends Subject {
  readonly updateKind: keyof typeof updateKinds;
  /** What the reminder calls the accessory; earbuds go without a name. */
  readonly updateName?: string;
  readonly isConnected: boolean;
  /** False when its battery is too low to take a firmware. */
  readonly isCharged?: boolean;
  /** Whether the last update check has found one. */
  readonly hasNewFirmware: boolean;
  /** The last answer to its update check. */
  readonly updateData?: CheckFirmwareUpdateData;
  /**
   * Answers whether the accessory has taken the file; nothing when it has got the file and hasn't
   * come back. Always ends.
   */
  startOta(path: string, onProgress: (percent: number) => void): Promise<boolean | undefined>;
}

export const modelToDeviceName = ({ updateName }: UpdatableModel) => updateName ?? '';
export const modelToDeviceUpgradeDescription = ({ updateData }: UpdatableModel) =>
  updateData?.Description ?? '';
