import { call } from 'typed-redux-saga';
import { initializeDeviceUUID } from '../../core/data/connection';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { untilReturn } from '../../core/session/untilReturn';
import { duringSession } from '../../core/store/duringSession';
import { getPushRegistration } from '../../platform/services/pushRegistration';
import { FCM_DEVICE_MUTATION } from '../catalog/deviceCatalog';

async function register() {
  const registration = await getPushRegistration();
  const deviceId = await initializeDeviceUUID();
  if (registration && deviceId) {
    await request(FCM_DEVICE_MUTATION, { deviceId, ...registration });
  }
}

/**
 * Tells the back end where push messages reach this device. The push service may be out of reach,
 * so this is tried again whenever the user comes back.
 */
function* registerDevice() {
  while (true) {
    try {
      return yield* call(register);
    } catch (error) {
      logError(error);
    }
    yield* call(untilReturn);
  }
}

export function* registerDeviceFlow() {
  yield* duringSession(registerDevice);
}
