import { ApolloLink } from '@apollo/client';
import { defer, filter, retry, timer } from 'rxjs';
import { ToastService } from '../toast/toastService';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import { watchSession } from './dropLateAnswers';

export const OFFLINE = 'Network request failed';

/**
 * A mutation with `context: { madeAt }` isn't given up without a connection: it is sent again until
 * the back end has answered, or the session has ended. It then tells its age, so that the back end
 * can ignore it for what others have changed since.
 */
export const repeatWhenOffline = new ApolloLink((operation, forward) => {
  const { madeAt } = operation.getContext();
  if (!madeAt) return forward(operation);
  const isSameSession = watchSession();
  const send = () => {
    const madeSecondsAgo = (Date.now() - madeAt) / 1000;
    if (madeSecondsAgo > 1) operation.variables = { ...operation.variables, madeSecondsAgo };
    return forward(operation);
  };
  const whenToRetry = (error: Error, failures: number) => {
    if (error.message !== OFFLINE) throw error;
    if (failures === 1) ToastService.showSavedLaterToast();
    return timer(RETRY_OFFLINE_MS).pipe(filter(isSameSession));
  };
  return defer(send).pipe(retry({ delay: whenToRetry }));
});
