import type {
  AccountCalls,
  AccountMethods,
} from '../../src/plugins/account_service/account_service';
import type { SimulatedPhone } from './simulated_phone';

const STORED = 'vk_user_info';
/** What the app has no use for, such as the token, stays with the service. */
const player = { ID: 1, VkId: 'VK20270101', NickName: 'Robin', UnionId: 'union-1', LoginType: 1 };

/** The brand's accounts. Users sign in beside the app, and out where there is a network. */
export function serveAccounts(phone: SimulatedPhone) {
  phone.serve<AccountMethods>('account_service', {
    async signOut() {
      const connectivity = await phone.invoke('phone/device_info', 'connectivity');
      if (connectivity === 'none') throw new Error('No network');
      await phone.invoke('phone/preferences', 'remove', STORED);
    },
  });
}

export async function signIn(phone: SimulatedPhone) {
  const record = JSON.stringify(player);
  await phone.invoke('phone/preferences', 'set', { key: STORED, value: record });
  const login: keyof AccountCalls = 'accountLogin';
  await phone.callApp('account_service', login, record);
}
