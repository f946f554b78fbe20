import { useCallback, useEffect, useState } from 'preact/hooks';
import { deviceInfo } from '../../plugins/phone/device_info';
import { system } from '../../plugins/phone/system';
import { ToastHost } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import { Navigation, push } from '../kit/navigation/navigation';
import { PermissionGate } from './permission_gate';
import { initProviders } from './provider_manager';
import { areRefusedForGood, requestBlePermissions } from './start_up/start_up';

/** The first fast mode in the phone's own order. */
async function adaptHighRate() {
  try {
    const modes = await deviceInfo.displayModes();
    const fast = modes.find(({ refreshRate }) => [90, 120].includes(Math.trunc(refreshRate)));
    if (fast) await deviceInfo.setPreferredDisplayMode(fast.id);
  } catch (error) {
    Log.i('PlatformException', error);
  }
}

/** The whole app, or the gate in front of it while permissions are missing. */
export function PeripheralApp({ permitted }: { permitted: boolean }) {
  const [open, setOpen] = useState(permitted);
  const requestPermission = useCallback(async () => {
    if (await requestBlePermissions()) setOpen(true);
  }, []);

  useEffect(() => {
    Log.d('main', `initState : ${Date.now()}`);
    if (!permitted) void requestPermission();
    void adaptHighRate();
  }, [permitted, requestPermission]);
  useEffect(() => {
    if (!open) return;
    initProviders();
    void push('toolHomePage');
  }, [open]);

  const retry = async () => {
    if (await areRefusedForGood()) await system.openSettings('app');
    else await requestPermission();
  };
  if (!open) return <PermissionGate onRetry={retry} />;
  return (
    <Navigation>
      <ToastHost />
    </Navigation>
  );
}
