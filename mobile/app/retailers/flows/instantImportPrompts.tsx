import { call, delay, select } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { canPrompt } from '../../core/session/canPrompt';
import { openSheet } from '../../core/sheets';
import { statePersistor } from '../../core/store/appStore';
import type { RootState } from '../../core/store/state';
import { NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY } from '../catalog/storeConnectionsCatalog';
import type { InstantImportInvitation } from '../components/NewInstantImportModal';
import { connectionToUpdate } from '../connectionStatus';

const PANTRY_IS_SEEN_MS = 1000;

const NewInstantImportModal = lazySheet(
  'NewInstantImportModal',
  () => import('../components/NewInstantImportModal'),
);

function* wasAnswered(tooltipId: string) {
  yield* call(() => statePersistor.whenRestored('tooltip'));
  return yield* select(({ tooltip }: RootState) => !!tooltip.tooltipIdsShown[tooltipId]);
}

/**
 * Isn't shown if a link has opened the application, because the user wants to see what it leads to.
 */
function* invite(invitation: InstantImportInvitation) {
  const cameByLink = yield* select(({ dynamicLink }: RootState) => dynamicLink.linkOpened);
  if (canPrompt() && !cameByLink) openSheet(<NewInstantImportModal {...invitation} />);
}

const readNewStore = () =>
  readNow(NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY).then(
    ({ newEligibleStoresForHousehold }) => newEligibleStoresForHousehold.edges[0]?.node,
  );

function* promptConnectNewEligibleStore() {
  const store = yield* call(readNewStore);
  if (!store) return;
  const tooltipId = `NEW_ELIGIBLE_STORE_MODAL_ID_${store.id}`;
  if (!(yield* wasAnswered(tooltipId))) yield* invite({ tooltipId, store });
}

/**
 * Once per session, offers to import purchases right after the checkout: from a store that is still
 * connected with a password, or from a new store. Each store is offered only once, until the user
 * signs out.
 */
export function* promptUpdateInstantImportTask() {
  try {
    const storeConnection = connectionToUpdate();
    const store = storeConnection?.node.store;
    const tooltipId = `UPDATE_STORE_CONNECTION_TO_INSTANT_MODAL_ID_${store?.id}`;
    if (!store || (yield* wasAnswered(tooltipId))) {
      yield* promptConnectNewEligibleStore();
      return;
    }
    yield* delay(PANTRY_IS_SEEN_MS);
    yield* invite({ tooltipId, store, storeConnection });
  } catch (error) {
    logError(error);
  }
}
