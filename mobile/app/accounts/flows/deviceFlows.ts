import { eventChannel } from 'redux-saga';
import { call, take } from 'typed-redux-saga';
import { initializeDeviceUUID } from '../../core/graphql/deviceUuid';
import { request } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import { appState } from '../../platform/services/appState';
import { getPushRegistration } from '../../platform/services/pushRegistration';
import { FCM_DEVICE_MUTATION } from '../catalog/deviceCatalog';

async function register() {
  const registration = await getPushRegistration();
  const deviceId = await initializeDeviceUUID();
  if (registration && deviceId) {
    await request(FCM_DEVICE_MUTATION, { deviceId, ...registration });
  }
}

const returnsOfTheUser = () =>
  eventChannel<true>(emit => appState.onChange(state => state === 'active' && emit(true)));

/**
 * Tells the back end where push messages reach this device. The push service may be out of reach, so this is
 * tried again whenever the user comes back.
 */
function* registerDevice() {
  const returns = returnsOfTheUser();
  try {
    while (true) {
      try {
        yield* call(register);
        return;
      } catch (error) {
        logError(error);
      }
      yield* take(returns);
    }
  } finally {
    returns.close();
  }
}

export function* registerDeviceFlow() {
  yield* duringSession(registerDevice);
}
