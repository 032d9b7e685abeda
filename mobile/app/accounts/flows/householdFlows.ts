import { buffers, eventChannel } from 'redux-saga';
import { all, call, delay, take } from 'typed-redux-saga';
import { client } from '../../core/data/client';
import { serverTime } from '../../core/data/connection';
import { followAnswer, isUpToDate, readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/store/duringSession';
import { ToastService } from '../../core/toast/toastService';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  QUERY_CORE_INGREDIENTS,
} from '../../products/catalog/ingredientsCatalog';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';
import { MEMBERSHIP_QUERY, type Membership } from '../catalog/householdCatalog';

// These requests wait until the first screens have loaded their data.
const MATCHES_DELAY_MS = 5500;
const INGREDIENTS_DELAY_MS = 6000;

const EXPLANATION_MS = 15_000;

function* refreshAllHouseholdCoreIngredientsFlow() {
  yield* delay(MATCHES_DELAY_MS);
  // The recipe screens may have loaded it already. `isUpToDate` expects the query in the
  // form in which the client sends it.
  const sent = client.documentTransform.transformDocument(
    HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  );
  if (isUpToDate(sent)) return;
  yield* call(refreshHouseholdCoreIngredients);
}

function* fetchAllIngredients() {
  yield* delay(INGREDIENTS_DELAY_MS);
  yield* call(() => readOnce(QUERY_CORE_INGREDIENTS).catch(logError));
}

const isAlone = ({ household }: Membership) => (household?.users.edges.length ?? 0) < 2;

/** Somebody who was removed from a household would otherwise wonder where everything is. */
function explainMove({ household }: Membership) {
  const name = household?.admin?.lastName || 'former';
  ToastService.showToastInModalWithAction(
    `You are no longer in the ${name} household. Only the food you brought came with you.`,
    'OK',
    () => {},
    undefined,
    EXPLANATION_MS,
  );
}

const latestMembership = () =>
  eventChannel<{ me?: Membership | null }>(
    emit => followAnswer(MEMBERSHIP_QUERY, emit),
    buffers.sliding(1),
  );

function* explainMovesFlow() {
  yield* call(() => readOnce(MEMBERSHIP_QUERY).catch(logError));
  const memberships = latestMembership();
  // The user's new household may be known before the time of the move.
  let shared: Membership | undefined;
  /** Since when this device knows that the others are gone, or that the user is. */
  let aloneSince = Number.POSITIVE_INFINITY;
  try {
    while (true) {
      const { me } = yield* take(memberships);
      if (!me) continue;
      const hasMoved = shared && shared.joinedHouseholdAt !== me.joinedHouseholdAt;
      const movedAt = Date.parse(me.joinedHouseholdAt ?? '');
      // The last member takes everything along.
      if (shared && hasMoved && isAlone(me) && !(aloneSince < movedAt)) explainMove(shared);
      aloneSince = isAlone(me) ? Math.min(aloneSince, serverTime()) : Number.POSITIVE_INFINITY;
      if (!isAlone(me)) shared = me;
      else if (hasMoved) shared = undefined;
    }
  } finally {
    memberships.close();
  }
}

/**
 * A few seconds into each session, loads the data with which screens match ingredients. Meanwhile,
 * it follows to which household the user belongs.
 */
export function* rootHousehold() {
  yield* duringSession(function* () {
    yield* all([
      call(refreshAllHouseholdCoreIngredientsFlow),
      call(fetchAllIngredients),
      call(explainMovesFlow),
    ]);
  });
}
