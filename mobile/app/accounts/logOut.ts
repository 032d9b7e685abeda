import { changeLoginState } from '../core/actions/sessionActions';
import { countWaitingChanges, willBeSent } from '../core/data/connection';
import { appStore } from '../core/store/appStore';
import { alert } from '../platform/controls/alert';

export const logOut = () => appStore.dispatch(changeLoginState(false));

/** Asks first if changes would have to wait for the next sign-in. */
export function logOutUnlessChangesWait() {
  const waiting = countWaitingChanges();
  if (waiting === 0) return logOut();
  alert('Log out without a connection?', willBeSent(waiting), [
    { text: 'Log out', style: 'destructive', onPress: logOut },
    { text: 'Cancel', style: 'cancel' },
  ]);
}
