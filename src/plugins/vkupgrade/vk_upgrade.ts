import { MethodChannel } from '../channel';
import { http } from '../http/http';

export type UpgradeMethods = {
  /** Fails if the package isn't signed by someone whom the phone's allow-list names. */
  installApk(args: { apkPath: string }): void;
};

const channel = new MethodChannel<UpgradeMethods>('vk_upgrade_plugin/vkupgrade');

/** Milliseconds in which a phone refuses a package. Not every phone says that it takes one. */
const LONGEST_CHECK = 10_000;

/** Fetches packages and documents for the phone, and has it install packages. */
export const VkUpgrade = {
  download: http.download,
  installApk: (apkPath: string) =>
    Promise.race([
      channel.invoke('installApk', { apkPath }),
      new Promise<void>((resolve) => setTimeout(resolve, LONGEST_CHECK)),
    ]),
};
