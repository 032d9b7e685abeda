import { defineChange } from '../core/changes/changeKinds';
import { UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION } from '../retailers/catalog/storeConnectionsCatalog';

export type ConnectionSettings = {
  connectionId: string;
  /** What the connection imports and who sees it. Absent settings stay as they are. */
  settings: { visibilityPreference?: boolean; downloadPreference?: string };
};

export const STORE_SETTINGS = defineChange<ConnectionSettings>({
  name: 'store settings',
  recordIds: ({ connectionId }) => [`StoreConnectionNode:${connectionId}`],
  fields: ({ settings }) => settings,
  async send({ connectionId, settings }, post) {
    await post(UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION, { connectionId, ...settings });
    return {};
  },
});
