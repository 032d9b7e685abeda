import { call, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../../core/session/duringSession';
import { STORED_FIELDS_READ } from '../../core/store/storedSlices';
import { saveTicks, showTicks } from '../ticks';

function* bringBackTicks() {
  yield* call(showTicks);
  yield* call(saveTicks);
}

/** What was ticked without a connection before the application was closed. */
function* keepTicksFlow() {
  yield* takeEvery(STORED_FIELDS_READ, bringBackTicks);
  yield* call(bringBackTicks);
}

export function* rootTicks() {
  yield* duringSession(keepTicksFlow);
}
