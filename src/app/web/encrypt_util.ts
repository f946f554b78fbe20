import { cbc } from '@noble/ciphers/aes.js';
import { md5, sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';

const utf8 = (text: string) => new TextEncoder().encode(text);
const aes = (key: string) => cbc(utf8(key), utf8(key.slice(0, 16)));

export function encryptAES(text: string, key: string) {
  const bytes = aes(key).encrypt(utf8(text));
  return btoa(String.fromCharCode(...bytes));
}

export function decryptAES(body: string, key: string) {
  const bytes = Uint8Array.from(atob(body), (character) => character.charCodeAt(0));
  return new TextDecoder().decode(aes(key).decrypt(bytes));
}

/** Digests and ciphers that the brand's services ask for. Hexadecimal texts are lower-case. */
export const EncryptUtil = {
  getSHA1: (text: string) => bytesToHex(sha1(utf8(text))),

  /** Hides the phone's id in a request of the application with this number. */
  getVkEncryptString(text: string, applicationNumber: string) {
    const digest = bytesToHex(md5(utf8(applicationNumber + StorageManager.sentModel)));
    return encryptAES(text, digest.slice(8, 24));
  },

  /** Opens an answer of the content service with the "Timestamp" of its own request. */
  getVkDecryptBody(body: string, timestamp: string) {
    const digits = [1, 3, 5, 7, 9].map((position) => timestamp.charAt(position)).join('');
    const digest = EncryptUtil.getSHA1(
      settings.contentKeyPrefix + StorageManager.sentModel + digits,
    );
    return decryptAES(body, digest.slice(0, 32));
  },
};

export const DigestUtil = {
  /** Signs the entries in the order of their names. */
  getSign: (entries: Record<string, string>) =>
    EncryptUtil.getSHA1(
      Object.entries(entries)
        .sort(([a], [b]) => (a < b ? -1 : 1))
        .flat()
        .join(''),
    ),
};
