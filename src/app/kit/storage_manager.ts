/** What start-up learns about the build and the phone. Empty until then. */
export const StorageManager = {
  deviceId: '',
  /** "oversea" marks the overseas build. */
  appFlavor: '',
  appVersion: '',
  buildNumber: '',
  manufacturer: '',
  model: '',
  /** The model as a header can carry it. The services make their keys of that. */
  get sentModel() {
    return this.model.replace(/[^ -~]/g, '?').trim();
  },
  release: '',
  codename: '',
  display: '',
  applicationDocumentsDirectory: '',
  /** Whether this phone model supports the gamepad without the activation step. */
  supportVkGamePad: false,
};
