import { cbc } from '@noble/ciphers/aes.js';
import { md5, sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';

/** What the app and the services have agreed on. */
export const APPLICATION_KEY =
  import.meta.env.VITE_APPLICATION_KEY || '3f9a1c5e7b2d4860a1c3e5f7092b4d6e';
const CONTENT_KEY_PREFIX = import.meta.env.VITE_CONTENT_KEY_PREFIX || '40719';

const bytesOf = (text: string) => new TextEncoder().encode(text);

export const sha1Of = (text: string) => bytesToHex(sha1(bytesOf(text)));
export const md5Of = (bytes: Uint8Array) => bytesToHex(md5(bytes));

/** The phone's id as a caller with this number and phone model has sealed it; fails for others. */
export function openDeviceId(sealed: string, caller: string, model: string) {
  const key = bytesOf(bytesToHex(md5(bytesOf(caller + model)).subarray(4, 12)));
  const cipherText = Uint8Array.from(atob(sealed), (character) => character.charCodeAt(0));
  return new TextDecoder().decode(cbc(key, key).decrypt(cipherText));
}

/** Seals an answer for the one request with this time, from a phone of this model. */
export function sealAnswer(text: string, time: string, model: string) {
  const picked = [...time].filter((_, position) => position % 2 === 1).slice(0, 5);
  const key = bytesOf(bytesToHex(sha1(bytesOf(CONTENT_KEY_PREFIX + model + picked.join('')))));
  const sealed = cbc(key.subarray(0, 32), key.subarray(0, 16)).encrypt(bytesOf(text));
  return btoa(Array.from(sealed, (byte) => String.fromCharCode(byte)).join(''));
}
