import { useEffect, useState } from 'react';
import { readNow } from '../core/data/read';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { STORE_CONNECTIONS_QUERY } from '../retailers/catalog/storeConnectionsCatalog';
import { shownStatusOf } from '../retailers/connectionStatus';
import { CHECK_FOR_NEW_PURCHASES_MUTATION } from './catalog/storesCatalog';

const HOURS_BETWEEN_REQUESTS = 12;
const HOUR_MS = 3_600_000;

const hoursSince = (time: string | null) => (Date.now() - Date.parse(time ?? '1970')) / HOUR_MS;

async function readConnections() {
  const { usersStoreConnections } = await readNow(STORE_CONNECTIONS_QUERY);
  const connections = usersStoreConnections?.edges ?? [];
  const working = connections.filter(({ node }) => shownStatusOf(node) === 'Verified');
  // The connection whose last check is the oldest decides. One that was never checked comes first.
  const [lastRefreshedStoresAt = null] = working
    .map(({ node }) => node.userLastCheckedAt)
    .toSorted((a, b) => (a ?? '').localeCompare(b ?? ''));
  return {
    hasStoreConnections: working.length > 0,
    lastRefreshedStoresAt,
    canRefreshStores:
      connections.length > 0 && hoursSince(lastRefreshedStoresAt) > HOURS_BETWEEN_REQUESTS,
  };
}

/** Lets the user start a search for new purchases at the connected stores, once in twelve hours. */
export function useStoreRefresh() {
  const [known, setKnown] = useState<Awaited<ReturnType<typeof readConnections>>>({
    hasStoreConnections: false,
    lastRefreshedStoresAt: null,
    canRefreshStores: false,
  });
  useEffect(() => {
    readConnections().then(setKnown, logError);
  }, []);

  return {
    ...known,
    getNumHoursTilCanRefresh: () =>
      Math.ceil(HOURS_BETWEEN_REQUESTS - hoursSince(known.lastRefreshedStoresAt)),
    async onCheckForNewPurchases() {
      setKnown({
        ...known,
        lastRefreshedStoresAt: new Date().toISOString(),
        canRefreshStores: false,
      });
      await request(CHECK_FOR_NEW_PURCHASES_MUTATION, {}).catch(logError);
    },
  };
}
