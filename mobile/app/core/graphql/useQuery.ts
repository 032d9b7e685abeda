import { CombinedGraphQLErrors, type ObservableQuery } from '@apollo/client';
// biome-ignore lint/style/noRestrictedImports: this file makes it follow the household.
import { useQuery as useApolloQuery } from '@apollo/client/react';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { debounceTime, interval, merge } from 'rxjs';
import { changesHeard } from './answerAges';
import { client } from './client';
import { isNotFound } from './isNotFound';
import { isUpToDate } from './newestAnswers';

const RETRY_EVERY_MS = 3000;

function bringUpToDate(answer: ObservableQuery) {
  const { query, variables } = answer;
  const { fetchPolicy } = answer.options;
  const isWanted = fetchPolicy === 'cache-only' ? answer.getCurrentResult().data : true;
  if (!isWanted || fetchPolicy === 'standby' || isUpToDate(query, variables)) return;
  client.query({ query, variables, fetchPolicy: 'network-only' }).catch(error => {
    // What is known stays on screen, unless there is no such thing any more: the screen has to know.
    if (isNotFound(error)) answer.refetch().catch(() => {});
  });
}

/** For large answers that change with each small change: `context: FOLLOWS_AT_REST` reads them again when no news has come for a while. */
export const FOLLOWS_AT_REST = { restMs: 1200 };
/** For long lists that are changed by quick taps: reading one in between would delay the next tap. */
export const FOLLOWS_BETWEEN_TAPS = { restMs: 400 };

/**
 * Apollo's `useQuery`, whose answer follows the household for as long as it is on screen. What couldn't
 * be reached is read again until the connection is back.
 */
export const useQuery = ((...request: Parameters<typeof useApolloQuery>) => {
  const answer = useApolloQuery(...request);
  const screen = useContext(NavigationContext);
  const { observable, data, error } = answer;
  const { variables, options } = observable;
  const question = JSON.stringify([variables, options.fetchPolicy]);
  // What the back end has refused it would refuse again.
  const isUnreached = data === undefined && !!error && !CombinedGraphQLErrors.is(error);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another question may be known from earlier.
  useEffect(() => {
    const refresh = () => {
      // A covered screen is brought up to date when it is next seen.
      if (screen?.isFocused() !== false) bringUpToDate(observable);
    };
    refresh();
    const { restMs } = observable.options.context ?? {};
    const heard = restMs ? changesHeard.pipe(debounceTime(restMs)) : changesHeard;
    const news = (isUnreached ? merge(heard, interval(RETRY_EVERY_MS)) : heard).subscribe(refresh);
    const stopWatchingScreen = screen?.addListener('focus', refresh);
    return () => {
      news.unsubscribe();
      stopWatchingScreen?.();
    };
  }, [observable, question, screen, isUnreached]);
  // Apollo goes on showing what was there before.
  return isNotFound(answer.error) ? { ...answer, data: undefined } : answer;
}) as typeof useApolloQuery;
