import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { secureStorage } from '../../platform/storage/secureStorage';

const asStored = async (legacy: string) => legacy;

/**
 * Earlier versions kept secrets in plain storage. The first read moves them into secure storage.
 */
export async function readSecret(key: string, openLegacy = asStored) {
  const stored = await secureStorage.getItem(key);
  if (stored !== null) return stored;
  const legacy = await keyValueStorage.getItem(key);
  if (legacy === null) return null;
  const value = await openLegacy(legacy);
  if (value === '') return null;
  await secureStorage.setItem(key, value);
  await keyValueStorage.removeItem(key);
  return value;
}
