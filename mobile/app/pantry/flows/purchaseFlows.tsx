import { all, call, take, takeEvery } from 'typed-redux-saga';
import { PROMPT_UPDATE_PANTRY, UPDATE_PURCHASE } from '../../core/actions/actionTypes';
import type { updatePurchase } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import { request } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import { waitToPrompt } from '../../core/session/waitToPrompt';
import { openSheet } from '../../core/sheets';
import type { PurchaseState } from '../../products/catalog/purchaseFields';
import { UPDATE_PURCHASE_ADDITIONAL_INFO } from '../catalog/purchaseChangesCatalog';
import {
  PROMPT_UPDATE_PANTRY_QUERY,
  PURCHASE_BY_PRODUCT_ID_QUERY,
} from '../catalog/purchasesCatalog';
import { changePurchases } from '../changePurchases';
import { PromptUpdatePantry } from '../components/PromptUpdatePantry';

const PAUSE_AFTER_LAST_CHANGE_MS = 2000;

const storedForm = (status: string) =>
  status.toUpperCase().replace(' ', '_') as PurchaseState['status'];

let updatesSent = 0;

function* updatePurchaseTask({ payload }: ReturnType<typeof updatePurchase>) {
  const { purchaseId, productId, quantity, status } = payload;
  let ownUpdate: number | undefined;
  const isLastSent = () => ownUpdate === updatesSent;

  const save = () => {
    updatesSent += 1;
    ownUpdate = updatesSent;
    return request(UPDATE_PURCHASE_ADDITIONAL_INFO, {
      purchaseId,
      availableQuantityFloat: quantity,
      status,
    });
  };
  const change = {
    ...(quantity !== undefined && { availableQuantity: quantity }),
    ...(status && { status: storedForm(status) }),
  };
  try {
    const isSaved = yield* call(() =>
      changePurchases({
        purchaseIds: [purchaseId],
        change,
        save,
        pauseMs: quantity ? PAUSE_AFTER_LAST_CHANGE_MS : 0,
      }),
    );
    if (!isSaved || !isLastSent()) return;
    const purchaseOfProduct = { query: PURCHASE_BY_PRODUCT_ID_QUERY, variables: { productId } };
    const { data } = yield* call(() =>
      client.query({ ...purchaseOfProduct, fetchPolicy: 'no-cache' }),
    );
    if (data && isLastSent()) client.writeQuery({ ...purchaseOfProduct, data });
  } catch (error) {
    logError(error);
  }
}

function* onUpdatePurchaseFlow() {
  yield* takeEvery(UPDATE_PURCHASE, updatePurchaseTask);
}

/** Once per session, asks the user to check the pantry if the back end suggests it. */
function* promptUpdatePantryFlow() {
  yield* take(PROMPT_UPDATE_PANTRY);
  try {
    const { data } = yield* call(() =>
      client.query({ query: PROMPT_UPDATE_PANTRY_QUERY, fetchPolicy: 'network-only' }),
    );
    const { lastUpdated, purchases } = data?.promptUpdatePantry ?? {};
    if (!lastUpdated || !purchases?.length) return;

    if (!(yield* waitToPrompt())) return;
    openSheet(<PromptUpdatePantry lastUpdated={lastUpdated} purchases={purchases} />);
  } catch (error) {
    logError(error);
  }
}

export function* rootPurchases() {
  yield* duringSession(function* () {
    yield* all([call(onUpdatePurchaseFlow), call(promptUpdatePantryFlow)]);
  });
}
