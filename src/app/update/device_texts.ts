import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

/** An accessory's model, to which the app can offer a firmware. */
export interface OfferedModel {
  /** What the reminder calls the accessory; earbuds go without a name. */
  readonly updateName?: string;
  /** False when its battery is too low to take a firmware. */
  readonly isCharged?: boolean;
  /** The last answer to its update check. */
  updateData?: CheckFirmwareUpdateData;
}

export const modelToDeviceName = ({ updateName }: OfferedModel) => updateName ?? '';
export const modelToDeviceUpgradeDescription = ({ updateData }: OfferedModel) =>
  updateData?.Description ?? '';
