import { changeLoginState } from '../core/actions/sessionActions';
import { countWaitingChanges } from '../core/changes/sendChanges';
import { appStore } from '../core/store/appStore';
import { pluralize } from '../core/utils/units';
import { alert } from '../platform/controls/alert';

export const logOut = () => appStore.dispatch(changeLoginState(false));

/** Asks first if changes would be lost. */
export function logOutUnlessChangesWait() {
  const waiting = countWaitingChanges();
  if (waiting === 0) return logOut();
  alert(
    'Log out without a connection?',
    `${pluralize(waiting, 'change')} ${waiting === 1 ? "hasn't" : "haven't"} been sent yet and would be lost.`,
    [
      { text: 'Log out', style: 'destructive', onPress: logOut },
      { text: 'Cancel', style: 'cancel' },
    ],
  );
}
