import { ANSWERS } from 'backend/schema/answers';
import { changeOfCache, changeOfRecords, defineChange } from '../core/data/change';
import { getDeviceUUID } from '../core/data/connection';
import { logError } from '../core/logging/log';
import { ToastService } from '../core/toast/toastService';
import {
  DELETE_STORE_CONNECTION_MUTATION,
  UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION,
} from '../retailers/catalog/storeConnectionsCatalog';
import { isOwnStoreConnecton, knownConnections } from '../retailers/connectionStatus';
import { forgetRetailerAccount } from '../retailers/retailerSessions';
import type { StoreRecord } from '../retailers/storeConnectionActions';
import { SAVE_STORE_LOCATION_MUTATION, type StoreLocationNode } from './catalog/storesCatalog';

const cacheIdOf = (connectionId: string) => `StoreConnectionNode:${connectionId}`;

export type ConnectionSettings = {
  connectionId: string;
  /** What the connection imports and who sees it. Absent settings stay as they are. */
  settings: { visibilityPreference?: boolean; downloadPreference?: string };
};

export const STORE_SETTINGS = defineChange<ConnectionSettings>({
  name: 'store settings',
  recordIds: ({ connectionId }) => [cacheIdOf(connectionId)],
  fields: ({ settings }) => settings,
  async send({ connectionId, settings }, post) {
    await post(UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION, { connectionId, ...settings });
    return {};
  },
});

/** Chooses the branch in which the household shops. */
export const STORE_BRANCH = defineChange({
  name: 'store branch',
  recordIds: ({ connectionId }: { connectionId: string; branch: StoreLocationNode }) => [
    cacheIdOf(connectionId),
  ],
  fields: ({ branch }) => ({ storeLocation: branch }),
  send: ({ connectionId, branch }, post) =>
    post(SAVE_STORE_LOCATION_MUTATION, {
      storeConnectionId: connectionId,
      storeLocationId: branch.id,
    }),
});

type Deletion = {
  id: string;
  connectionId?: number | null;
  store: StoreRecord;
  /** The connection goes on on the user's other devices. */
  isOnlyHere: boolean;
};

type Connections = { usersStoreConnections: { edges: readonly { node: { id: string } }[] } };

const withoutConnections = (ids: readonly string[]) =>
  changeOfCache(cache =>
    cache.modify<Connections>({
      fields: {
        usersStoreConnections: (known, { readField }) =>
          'edges' in known
            ? {
                ...known,
                edges: known.edges.filter(({ node }) => !ids.includes(readField('id', node) ?? '')),
              }
            : known,
      },
    }),
  );

export const DELETED_CONNECTION = defineChange<Deletion>({
  name: 'deleted store connection',
  recordIds: ({ id }) => [cacheIdOf(id)],
  show(deletions) {
    const idsOf = (isOnlyHere: boolean) =>
      deletions.filter(made => made.isOnlyHere === isOnlyHere).map(({ id }) => id);
    return [
      changeOfRecords(idsOf(true).map(cacheIdOf), {
        credentialsStatusForCurrentDevice: 'Not Connected',
      }),
      withoutConnections(idsOf(false)),
    ];
  },
  async send({ id, connectionId, isOnlyHere }, post) {
    const ending = { id, connectionId, deviceUuid: isOnlyHere ? getDeviceUUID() : undefined };
    const answer = await post(DELETE_STORE_CONNECTION_MUTATION, ending);
    return { ...answer, success: answer.message === ANSWERS.connectionDeleted };
  },
  onSaved({ id, store }) {
    const own = knownConnections()?.find(
      ({ node }) => node.store.id === store.id && isOwnStoreConnecton(node.id),
    );
    // If a housemate's connection was deleted, the session on this device belongs to the user's own
    // one.
    if (!own || own.node.id === id) forgetRetailerAccount(store).catch(logError);
    ToastService.showToast('Store connection was deleted');
  },
});
