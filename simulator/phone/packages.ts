import type { UpgradeMethods } from '../../src/plugins/vkupgrade/vk_upgrade';
import type { SimulatedPhone } from './simulated_phone';

/** The brand's packages here begin with a line that names them and their signer. */
const HEAD = /^package (\S+) signed by (.+)\n/;

/** Installs packages of the signers that its settings name. */
export function servePackages(phone: SimulatedPhone) {
  phone.serve<UpgradeMethods>('vk_upgrade_plugin/vkupgrade', {
    async installApk({ apkPath }) {
      const bytes = await phone.disk.read(apkPath);
      const [, name, signer = ''] = HEAD.exec(new TextDecoder().decode(bytes?.slice(0, 200))) ?? [];
      if (!phone.settings.value.knownSigners.split(', ').includes(signer))
        throw new Error(`${apkPath} is signed by ${signer || 'nobody'}`);
      if (name === 'wireless-assistant') phone.change({ wirelessAssistant: true });
    },
  });
}
