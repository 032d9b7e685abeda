import { call, delay, take } from 'typed-redux-saga';
import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { report } from '../../core/data/send';
import { LOCATION_MUTATION } from '../../core/location/locationCatalog';
import { isTabNav } from '../../core/navigation/navigationState';
import { duringSession } from '../../core/store/duringSession';
import { settings } from '../../platform/settings/settings';
import { timeZone } from '../../platform/settings/timeZone';

const AFTER_TABS_MS = 3000;

async function getIpAddress(echoUrl = settings.addressEchoUrl) {
  try {
    const answer = await fetch(echoUrl);
    if (!answer.ok) throw new Error(`Status ${answer.status}`);
    return await answer.text();
  } catch (cause) {
    throw new Error('Unable to get IP address.', { cause });
  }
}

function* sendLocation() {
  do yield* take(SCREEN_CHANGED);
  while (!isTabNav());
  yield* delay(AFTER_TABS_MS);
  const ipAddress = yield* call(getIpAddress);
  yield* call(() => report(LOCATION_MUTATION, { ipAddress, timeZone: timeZone() }));
}

/** Sends the location once per session. */
export function* rootLocation() {
  yield* duringSession(sendLocation);
}
