import { client } from '../core/data/client';
import { readOnce } from '../core/data/read';
import { request } from '../core/data/send';
import { LOCATION_MUTATION, LOCATION_QUERY } from '../core/location/locationCatalog';
import { logError } from '../core/logging/log';
import { FIND_STORES_BY_ZIP_CODE_QUERY } from './catalog/storesCatalog';

function rememberZip(zipCode: string) {
  const known = client.readQuery({ query: LOCATION_QUERY })?.location?.zipCode;
  if (known === zipCode) return;
  request(LOCATION_MUTATION, { zipCode }).catch(logError);
}

/** Returns the branches near the ZIP code, which becomes the user's own. */
export async function findStoresNear(zipCode: string) {
  const { findStoreLocationsByZipCode } = await readOnce(FIND_STORES_BY_ZIP_CODE_QUERY, {
    zipCode,
  });
  rememberZip(zipCode);
  return findStoreLocationsByZipCode.edges;
}
