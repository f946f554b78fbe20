import type { UpgradeMethods } from '../../src/plugins/vkupgrade/vk_upgrade';
import type { SimulatedPhone } from './simulated_phone';

/** The brand's packages here begin with a line that names them, their version and their signer. */
const HEAD = /^package (\S+)(?: (\S+))? signed by (.+)\n/;

/** Installs packages of the signers that its settings name. */
export function servePackages(phone: SimulatedPhone) {
  phone.serve<UpgradeMethods>('vk_upgrade_plugin/vkupgrade', {
    async installApk({ apkPath }) {
      const bytes = await phone.disk.read(apkPath);
      const head = new TextDecoder().decode(bytes?.slice(0, 200));
      const [, name, version, signer = ''] = HEAD.exec(head) ?? [];
      if (!phone.settings.value.knownSigners.split(', ').includes(signer))
        throw new Error(`${apkPath} is signed by ${signer || 'nobody'}`);
      if (name === 'wireless-assistant') phone.change({ wirelessAssistant: true });
      else void updateApp(phone, version);
    },
  });
}

/** Asks the user, and puts the new version in the place of the app that runs. */
async function updateApp(phone: SimulatedPhone, appVersion?: string) {
  if (!(await phone.front.askForUpdate())) return;
  phone.change({ appVersion });
  phone.exit();
}
