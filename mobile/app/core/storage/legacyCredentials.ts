import { settings } from '../../platform/settings/settings';

const SALTED_MARK = 'Salted__';
const KEY_LENGTH = 32;
const IV_LENGTH = 16;

const fromBase64 = (text: string) =>
  Uint8Array.from(atob(text.replace(/\s/g, '')), character => character.charCodeAt(0));

/**
 * Decrypts credentials that earlier versions stored in OpenSSL's salted format, encoded as Base64.
 */
export const openLegacyCredentials = async (stored: string) => {
  const [{ cbc }, { md5 }] = await Promise.all([
    import('@noble/ciphers/aes.js'),
    import('@noble/hashes/legacy.js'),
  ]);
  const bytes = fromBase64(stored);
  const saltStart = SALTED_MARK.length;
  const salt = bytes.slice(saltStart, saltStart + 8);
  const passPhrase = new TextEncoder().encode(settings.legacyCredentialPassPhrase);

  const derived = new Uint8Array(KEY_LENGTH + IV_LENGTH);
  let digest = new Uint8Array();
  for (let length = 0; length < derived.length; length += digest.length) {
    digest = md5(Uint8Array.from([...digest, ...passPhrase, ...salt]));
    derived.set(digest, length);
  }

  const cipher = cbc(derived.slice(0, KEY_LENGTH), derived.slice(KEY_LENGTH));
  const text = cipher.decrypt(bytes.slice(saltStart + salt.length));
  return new TextDecoder('utf-8', { fatal: true }).decode(text);
};
