import { ANSWERS } from 'backend/schema/answers';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { track } from '../core/analytics/track';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import type { ScreenProps } from '../core/navigation/routeParams';
import { completeOnboardingMutation } from '../core/onboarding/onboardingProgress';
import { saveUserStoreCredentials } from '../core/storage/records';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { knownUser } from '../core/user/currentUser';
import { isValidEmailStoreConnection } from '../core/utils/emailAddress';
import type { Maybe } from '../core/utils/maybe';
import {
  CONNECT_STORE_MUTATION,
  UPDATE_STORE_CONNECTION_MUTATION,
} from '../retailers/catalog/storeConnectionsCatalog';
import { goOnConnecting } from './goOnConnecting';

const SHORTEST_PASSWORD = 5;
const WRONG_LOGIN = 'The login you entered did not work. Check your password and try again.';
const EXISTS = 'Connection with the specified credentials already exists.';

/** The back end's messages, each with what the user is shown. */
const REFUSALS: Record<string, string> = {
  [ANSWERS.connectionKnown]: EXISTS,
  [ANSWERS.wrongLogin]: WRONG_LOGIN,
  [ANSWERS.wrongNewLogin]: WRONG_LOGIN,
  [ANSWERS.unknownStore]: ANSWERS.unknownStore,
};

/**
 * The name and password of the user's account at a retailer, for a new connection or a changed one.
 */
export function useCredentialForm(screen: ScreenProps<'ConnectStoreContainer'>) {
  const { store, storeConnectionId } = screen.route.params;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [loading, setLoading] = useState(false);
  // A refused sign-in may have created a connection. The next try changes it, and creates no second
  // one.
  const [connectionId, setConnectionId] = useState(storeConnectionId);
  const isEmailValid = isValidEmailStoreConnection(email);
  const isValid = isEmailValid && password.trim().length >= SHORTEST_PASSWORD;

  function refuse(message: Maybe<string>, otherwise: string) {
    const known = REFUSALS[message ?? ''] ?? (message?.includes('exists') && EXISTS);
    if (!known) logError(message);
    ToastService.showToast(known || otherwise);
    setPassword('');
  }

  function onConnected(id: string) {
    completeOnboardingMutation('STORE_CONNECTION').catch(logError);
    const userId = knownUser()?.id;
    // Needed again when a cart is sent to the retailer.
    if (userId) saveUserStoreCredentials(userId, store.id, email, password).catch(logError);
    goOnConnecting(screen, { storeConnectionId: id });
  }

  async function create() {
    const variables = { username: email, password, storeId: store.id };
    const answer = await request(CONNECT_STORE_MUTATION, variables);
    const made = answer?.storeConnection;
    if (made) {
      track('STORE_CONNECTED', { store_name: made.storeName });
      completeOnboardingMutation('STORES_REQUESTED').catch(logError);
      setConnectionId(made.id);
    }
    if (made && answer.message === ANSWERS.connectionCreated) onConnected(made.id);
    else refuse(answer?.message, 'There was a problem connecting to the store.');
  }

  async function update(connectionId: string) {
    const variables = { username: email, password, connectionId };
    const answer = await request(UPDATE_STORE_CONNECTION_MUTATION, variables);
    if (answer?.message === ANSWERS.connectionUpdated) onConnected(connectionId);
    else refuse(answer?.message, 'There was a problem updating your connection.');
  }

  async function onConnect() {
    Keyboard.dismiss();
    setLoading(true);
    try {
      await (connectionId ? update(connectionId) : create());
    } catch (error) {
      showFailure(error);
    }
    setLoading(false);
  }

  return {
    email,
    setEmail,
    isEmailValid,
    password,
    setPassword,
    isValid,
    loading,
    onConnect,
  };
}
