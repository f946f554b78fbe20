import { createCipheriv, createDecipheriv, createHash } from 'node:crypto';
import { afterEach, expect, test } from 'vitest';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { DigestUtil, decryptAES, EncryptUtil, encryptAES } from './encrypt_util';

afterEach(() => {
  StorageManager.model = '';
});

const hexOf = (base64: string) => Buffer.from(base64, 'base64').toString('hex');

test('digests and ciphers give the published answers', () => {
  // FIPS 180, "abc" and the two-block message
  expect(EncryptUtil.getSHA1('abc')).toBe('a9993e364706816aba3e25717850c26c9cd0d89d');
  expect(EncryptUtil.getSHA1('abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq')).toBe(
    '84983e441c3bd26ebaae4aa1f95129e5e54670f1',
  );
  // The zero block under a zero key of 128 and 256 bits, as in the test cases of GCM
  const zeros = (length: number) => '\0'.repeat(length);
  expect(hexOf(encryptAES(zeros(16), zeros(16)))).toMatch(/^66e94bd4ef8a2c3b884cfa59ca342b2e/);
  expect(hexOf(encryptAES(zeros(16), zeros(32)))).toMatch(/^dc95c078a2408989ad48a21492842087/);
});

test('a device id is sealed for one application and one phone model', () => {
  // RFC 1321: MD5 ("message digest") = f96b697d7cb7938d525a2f31aaf161d0
  StorageManager.model = 'digest';
  const sealed = EncryptUtil.getVkEncryptString('5f0c2e9a71d84b36鸢', 'message ');
  const key = '7cb7938d525a2f31';
  const cipher = createDecipheriv('aes-128-cbc', key, key);
  expect(cipher.update(sealed, 'base64', 'utf8') + cipher.final('utf8')).toBe('5f0c2e9a71d84b36鸢');
  expect(EncryptUtil.getVkEncryptString('', '2000005070')).toHaveLength(24);
  const others = ['2827337159', '2000005070'].map((id) => EncryptUtil.getVkEncryptString('a', id));
  expect(new Set(others).size).toBe(2);
});

test('an answer opens with the time of its own request only', () => {
  StorageManager.model = 'Bench One';
  const text = '{"Code":0,"Message":"鸢"}';
  const key = createHash('sha1')
    .update(`${settings.contentKeyPrefix}Bench One13579`)
    .digest('hex')
    .slice(0, 32);
  const cipher = createCipheriv('aes-256-cbc', key, key.slice(0, 16));
  const sealed = cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
  expect(EncryptUtil.getVkDecryptBody(sealed, '0123456789')).toBe(text);
  expect(decryptAES(encryptAES(text, key), key)).toBe(text);
  expect(() => JSON.parse(EncryptUtil.getVkDecryptBody(sealed, '0123456780'))).toThrow();
  expect(() => EncryptUtil.getVkDecryptBody('no base 64!', '0123456789')).toThrow();
});

test('a signature does not depend on the order of the entries', () => {
  const signature = createHash('sha1').update('AppID1AppKeykAppPkgNamepTimestamp2').digest('hex');
  expect(DigestUtil.getSign({ Timestamp: '2', AppPkgName: 'p', AppID: '1', AppKey: 'k' })).toBe(
    signature,
  );
});
