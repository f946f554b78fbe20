/*
 * Answers permission requests from the phone's settings, asking the user only while a permission
 * is still open. A first refusal leaves it open for one more question and a second closes it. The
 * answer for one nearby-device permission also goes to the others of that group that are still
 * open.
 */
import type {
  Permission,
  PermissionMethods,
  PermissionStatus,
} from '../../src/plugins/phone/permissions';
import type { SimulatedPhone } from './simulated_phone';

/** Phones put one question for these three. */
const NEARBY_DEVICES: Permission[] = ['bluetoothScan', 'bluetoothConnect', 'bluetoothAdvertise'];

export function servePermissions(phone: SimulatedPhone) {
  /** Refused together with another one, so that the app's next request needs no question. */
  const refused = new Set<Permission>();
  const settingOf = (permission: Permission) => phone.settings.value.permissions[permission];
  const isOpen = (permission: Permission) =>
    settingOf(permission) === 'ask' || settingOf(permission) === 'askAgain';
  const status = (permission: Permission) =>
    isOpen(permission) ? 'denied' : (settingOf(permission) as PermissionStatus);

  async function request(permission: Permission) {
    if (!isOpen(permission)) return status(permission);
    // Uses up the mark: this request is denied unasked, the next one puts the question again.
    if (refused.delete(permission)) return 'denied';
    const allowed = await phone.front.ask(permission);
    const isLastWord = settingOf(permission) === 'askAgain';
    const group = NEARBY_DEVICES.includes(permission) ? NEARBY_DEVICES : [permission];
    const permissions = { ...phone.settings.value.permissions };
    // With all three at 'ask', refusing bluetoothScan sets each to 'askAgain' and marks the other
    // two; refusing the next question makes them all 'permanentlyDenied'.
    for (const member of group.filter(isOpen)) {
      permissions[member] = allowed ? 'granted' : isLastWord ? 'permanentlyDenied' : 'askAgain';
      if (!allowed && member !== permission) refused.add(member);
    }
    phone.change({ permissions });
    return status(permission);
  }

  phone.serve<PermissionMethods>('phone/permissions', {
    request,
    status,
    shouldShowRationale: (permission) => settingOf(permission) === 'askAgain',
  });
}
