/*
 * Answers whether there is something newer for a target, through two entry points that differ in
 * their proof of identity and share one lookup. Both want the caller's number in the path and a
 * recent time; the signed one also wants a SHA-1 over the headers, the key and the raw body, and a
 * device id that can be decrypted. What passes goes to answerTo, which reads the library and the
 * switches.
 */
import { APPLICATION_KEY, openDeviceId, sha1Of } from './ciphers';
import { envelope, isRecent, refusal, SUCCESS } from './envelope';
import { FILES, type Library } from './library';
import { offerOf, type Switches } from './switches';

const QUESTIONS = '/documents/questions.json';
/** Phones that support the gamepad by themselves. */
const SUPPORTED_MODELS = 'KITE-G1,KITE-G2,Bench Two';

/** The signed service: what it knows for a version and a target. */
export async function signedConfiguration(request: Request, switches: Switches, library: Library) {
  const { headers } = request;
  const caller = headers.get('AppID') ?? '';
  const text = await request.text();
  // The signature covers the body exactly as it was sent, so the text is read once, hashed here
  // and parsed only after the check.
  const signed = `AppID${caller}AppKey${APPLICATION_KEY}Body${text}Timestamp${headers.get('Timestamp')}`;
  const isKnown = new URL(request.url).pathname === `/upgrade_check/${caller}`;
  if (!isKnown || !isRecent(request) || headers.get('Sign') !== sha1Of(signed)) return refusal();
  const { Version, Target, DeviceId } = JSON.parse(text);
  // Called for its failure alone: an id that cannot be decrypted throws, and no answer is made.
  openDeviceId(DeviceId, caller, headers.get('Model') ?? '');
  return envelope(SUCCESS, answerTo(Target, Version, switches, library));
}

/** The older service, which trusts whoever knows its number. */
export async function configuration(request: Request, switches: Switches, library: Library) {
  const isKnown = new URL(request.url).pathname === `/api/checkcfg/${request.headers.get('AppID')}`;
  if (!isKnown || !isRecent(request)) return refusal();
  // The names are shifted in this protocol: version carries the target and keywords the version
  // that the caller has.
  const { keywords, version } = await request.json();
  return envelope(SUCCESS, answerTo(version, keywords, switches, library));
}

function answerTo(target: string, version: string, switches: Switches, library: Library) {
  if (target === 'support_model') return { Description: SUPPORTED_MODELS };
  if (target === 'f&q')
    return { FileUrl: FILES + QUESTIONS, FileSize: library.fileAt(QUESTIONS)?.length };
  const update = library.updates.find((update) => update.target === target);
  const offer = update && offerOf(update, switches);
  // Versions are compared for equality only, so any other version, older or newer, gets the offer.
  // Undefined leaves Data out of the JSON, while the code stays SUCCESS.
  if (!update || offer === 'none' || version === update.version) return undefined;
  const path = `/updates/${update.file}`;
  return {
    FileUrl: FILES + path,
    Description: `${offer === 'forced' ? '*重要更新*\n' : ''}Better connections and fewer faults.`,
    FileSize: library.fileAt(path)?.length,
    KeyWords: update.version,
    Context: '',
    DstVersion: update.version,
  };
}
