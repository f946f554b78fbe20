import { serveAccounts } from './account_service';
import { serveAudio } from './audio';
import { serveDeviceInfo } from './device_info';
import { serveFiles } from './files';
import { serveGallery } from './gallery';
import { serveHttp } from './http';
import { serveOverlays } from './overlays';
import { servePackages } from './packages';
import { servePermissions } from './permissions';
import { servePreferences } from './preferences';
import { SimulatedPhone } from './simulated_phone';
import { serveSystem } from './system';

/** A phone with all its services. Without a storage of its own it forgets everything at the end. */
export function createPhone(...args: ConstructorParameters<typeof SimulatedPhone>) {
  const phone = new SimulatedPhone(...args);
  serveAccounts(phone);
  serveAudio(phone);
  serveDeviceInfo(phone);
  serveFiles(phone);
  serveGallery(phone);
  serveHttp(phone);
  serveOverlays(phone);
  servePackages(phone);
  servePermissions(phone);
  servePreferences(phone);
  serveSystem(phone);
  return phone;
}
