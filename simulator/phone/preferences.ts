import type { PreferenceMethods, PreferenceValue } from '../../src/plugins/phone/preferences';
import type { SecureStoreMethods } from '../../src/plugins/phone/secure_store';
import { defaultSettings } from './phone_settings';
import type { SimulatedPhone } from './simulated_phone';
import { KeptRecord } from './storage';

const PREFERENCES = 'app/preferences';

/** The app's preferences, and its secrets apart from them. */
export function servePreferences(phone: SimulatedPhone) {
  const preferences = new KeptRecord<Record<string, PreferenceValue | undefined>>(
    phone.texts,
    PREFERENCES,
    {},
  );
  phone.serve<PreferenceMethods>('phone/preferences', {
    getAll: () => preferences.value as Record<string, PreferenceValue>,
    set({ key, value }) {
      preferences.change({ [key]: value });
      return true;
    },
    remove(key) {
      preferences.change({ [key]: undefined });
      return true;
    },
  });

  // A browser keeps nothing encrypted, so they go with the page.
  const secrets = new Map<string, string>();
  phone.serve<SecureStoreMethods>('phone/secure_store', {
    read: (key) => secrets.get(key) ?? null,
    write: ({ key, value }) => void secrets.set(key, value),
  });
}

/** Leaves the app as if it had just been installed. */
export async function eraseApp(phone: SimulatedPhone) {
  phone.texts.removeItem(PREFERENCES);
  phone.change({ permissions: defaultSettings.permissions });
  await phone.disk.delete('');
}
