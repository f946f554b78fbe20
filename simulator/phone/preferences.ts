import type { PreferenceMethods, PreferenceValue } from '../../src/plugins/phone/preferences';
import type { SecureStoreMethods } from '../../src/plugins/phone/secure_store';
import type { SimulatedPhone } from './simulated_phone';
import { KeptRecord } from './storage';

/** The app's preferences, and its secrets apart from them. */
export function servePreferences(phone: SimulatedPhone) {
  const preferences = new KeptRecord<Record<string, PreferenceValue | undefined>>(
    phone.texts,
    'app/preferences',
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

  const secrets = new KeptRecord<Record<string, string>>(phone.texts, 'app/secrets', {});
  phone.serve<SecureStoreMethods>('phone/secure_store', {
    read: (key) => secrets.value[key] ?? null,
    write: ({ key, value }) => secrets.change({ [key]: value }),
  });
}
