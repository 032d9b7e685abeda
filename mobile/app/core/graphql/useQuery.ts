// biome-ignore lint/style/noRestrictedImports: this file makes it follow the household.
import { useQuery as useApolloQuery } from '@apollo/client/react';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { debounceTime } from 'rxjs';
import { changesHeard } from './answerVersions';
import { bringUpToDate } from './bringUpToDate';
import { isNotFound } from './isNotFound';

/**
 * For large answers that change with every small change: with `context: FOLLOWS_AT_REST`, they are
 * only read again when nothing has changed for a while.
 */
export const FOLLOWS_AT_REST = { restMs: 1200 };
/**
 * For long lists that change with quick taps: a refresh between two taps would delay the second
 * one.
 */
export const FOLLOWS_BETWEEN_TAPS = { restMs: 400 };

/**
 * Apollo's `useQuery`, which also reads its data again whenever the household changes them while
 * they are on screen. Without a connection, it tries again until there is one.
 */
export const useQuery = ((...request: Parameters<typeof useApolloQuery>) => {
  const answer = useApolloQuery(...request);
  const screen = useContext(NavigationContext);
  const { observable } = answer;
  const { variables, options } = observable;
  const question = JSON.stringify([variables, options.fetchPolicy]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other variables may have an older answer in the cache
  useEffect(() => {
    const refresh = () => {
      // A screen that is covered by another one refreshes when it gets the focus again.
      if (screen?.isFocused() !== false) bringUpToDate(observable);
    };
    refresh();
    const { restMs } = observable.options.context ?? {};
    const heard = restMs ? changesHeard.pipe(debounceTime(restMs)) : changesHeard;
    const news = heard.subscribe(refresh);
    const stopWatchingScreen = screen?.addListener('focus', refresh);
    return () => {
      news.unsubscribe();
      stopWatchingScreen?.();
    };
  }, [observable, question, screen]);
  // After "not found", Apollo still returns the former data.
  return isNotFound(answer.error) ? { ...answer, data: undefined } : answer;
}) as typeof useApolloQuery;
