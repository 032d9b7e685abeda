import { isValidElement } from 'react';
import { Keyboard } from 'react-native';
import type { Dispatch } from 'redux';
import { LOGIN } from '../../core/actions/actionTypes';
import { openOptionsModal, setTooltipAsSeen } from '../../core/actions/modalActions';
import { client } from '../../core/data/client';
import { readNow } from '../../core/data/read';
import { answerTo } from '../../core/data/testing';
import { setShowcaseVisible } from '../../core/onboarding/showcase';
import { saveLastUserInvoicesChecked } from '../../core/storage/records';
import { topModal } from '../../core/store/slices/modal';
import { pass, startFlow } from '../../core/store/testing';
import { knowRosa, rosa } from '../../core/user/testing';
import {
  NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY,
  STORE_CONNECTIONS_QUERY,
} from '../catalog/storeConnectionsCatalog';
import type { InstantImportInvitation } from '../components/NewInstantImportModal';
import { rootStores } from './storeFlows';

jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });

const UPDATE = 'UPDATE_STORE_CONNECTION_TO_INSTANT_MODAL_ID_2';
const CONNECT = 'NEW_ELIGIBLE_STORE_MODAL_ID_3';

type Case = {
  answered?: string[];
  userId?: string;
  connectionCreated?: string;
  /** In the last session, no new store was near her. */
  hadNoneBefore?: boolean;
  /** Actions during the first second of the session. */
  meanwhile?: (dispatch: Dispatch) => void;
};

/**
 * Starts a session for Rosa, who has connected Kroger with a password and lives near a Target.
 * Returns the invitation that is shown.
 */
async function invitationOf({
  answered = [],
  userId = rosa.id,
  hadNoneBefore,
  meanwhile,
  ...given
}: Case) {
  await client.clearStore();
  await saveLastUserInvoicesChecked(new Date().toISOString());
  // She has joined today.
  knowRosa({ dateJoined: new Date().toISOString() });
  const kroger = { id: '2', name: 'Kroger', nativeWebviewConnectEnabled: true };
  const connection = {
    id: '7',
    nativeWebviewConnected: false,
    user: { id: userId },
    store: kroger,
    ...given,
  };
  answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: { edges: [{ node: connection }] } });
  if (hadNoneBefore) {
    answerTo(NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY, {});
    await readNow(NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY);
  }
  answerTo(NEW_ELIGIBLE_STORES_FOR_HOUSEHOLD_QUERY, {
    newEligibleStoresForHousehold: { edges: [{ node: { id: '3', name: 'Target' } }] },
  });
  setShowcaseVisible(false);
  const { dispatch, getState } = startFlow(rootStores);
  for (const tooltipId of answered) dispatch(setTooltipAsSeen({ tooltipId }));
  dispatch({ type: LOGIN });
  await pass(999);
  meanwhile?.(dispatch);
  await pass(1);
  const sheet = topModal(getState());
  return isValidElement<InstantImportInvitation>(sheet) ? sheet.props.tooltipId : undefined;
}

test.each<[string, Case, string | undefined]>([
  ['a connection of the old kind comes first', {}, UPDATE],
  ['the answer holds, and a new store is offered', { answered: [UPDATE] }, CONNECT],
  ['she has moved since', { answered: [UPDATE], hadNoneBefore: true }, CONNECT],
  ['both are answered', { answered: [UPDATE, CONNECT] }, undefined],
  ['she has just connected it', { connectionCreated: new Date().toISOString() }, CONNECT],
  ['a housemate’s connection is theirs to update', { userId: 'somebody else' }, CONNECT],
  ['a tour goes on undisturbed', { meanwhile: () => setShowcaseVisible(true) }, undefined],
  [
    'who is writing goes on writing',
    { meanwhile: () => void jest.spyOn(Keyboard, 'isVisible').mockReturnValueOnce(true) },
    undefined,
  ],
  [
    'a sheet stays open',
    { meanwhile: dispatch => dispatch(openOptionsModal({ content: 'my own sheet' })) },
    undefined,
  ],
])('%s', async (_, situation, invitation) => {
  expect(await invitationOf(situation)).toBe(invitation);
});
