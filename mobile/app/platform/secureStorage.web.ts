import { createStore, del, get, set, update } from 'idb-keyval';
import type { SecureStorage } from './secureStorage.types';

type Sealed = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer };

const secrets = createStore('larderix-secure', 'secrets');
const KEY_RECORD = 'key';
const recordKey = (key: string) => `record:${key}`;

let storageKey: Promise<CryptoKey> | undefined;

// The key can't be read out, not even by this page: it only ever serves to open and seal.
const loadKey = async () => {
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // In one transaction, so that two tabs opened at once agree on the key.
  await update<CryptoKey>(KEY_RECORD, stored => stored ?? fresh, secrets);
  return (await get<CryptoKey>(KEY_RECORD, secrets)) ?? fresh;
};

const getKey = () => {
  storageKey ??= loadKey().catch(error => {
    storageKey = undefined;
    throw error;
  });
  return storageKey;
};

export const secureStorage: SecureStorage = {
  getItem: async key => {
    const sealed = await get<Sealed>(recordKey(key), secrets);
    if (!sealed) return null;
    const text = await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: sealed.iv },
      await getKey(),
      sealed.data,
    );
    return new TextDecoder().decode(text);
  },
  setItem: async (key, value) => {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await getKey(),
      new TextEncoder().encode(value),
    );
    await set(recordKey(key), { iv, data } satisfies Sealed, secrets);
  },
  removeItem: key => del(recordKey(key), secrets),
};
