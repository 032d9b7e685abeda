import type { ErrorLike, OperationVariables } from '@apollo/client';
// biome-ignore lint/style/noRestrictedImports: this file makes it follow the household.
import { useQuery as useApolloQuery } from '@apollo/client/react';
import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useState } from 'react';
import { debounceTime } from 'rxjs';
import { newsReceived } from '../upToDate/answerVersions';
import { isNotFound } from './isNotFound';
import { readAgain } from './readBeside';
import { refreshIfOutdated } from './refreshIfOutdated';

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
 * Returns a `refetch` that keeps no changes off the screen, and its failure until
 * there are other data.
 */
function useRefetch({ observable, data }: useApolloQuery.Result<unknown, OperationVariables>) {
  const [failed, setFailed] = useState<{ error: ErrorLike; data: unknown }>();
  const refetch = useCallback(async () => {
    try {
      const answer = await readAgain(observable);
      setFailed(undefined);
      return answer;
    } catch (error) {
      setFailed({ error: error as ErrorLike, data: observable.getCurrentResult().data });
      throw error;
    }
  }, [observable]);
  return { refetch, failure: failed && failed.data === data ? failed.error : undefined };
}

/**
 * Apollo's `useQuery`, which also reads its data again whenever the household changes them while
 * they are on screen. Without a connection, it tries again until there is one.
 */
export const useQuery = ((...request: Parameters<typeof useApolloQuery>) => {
  const answer = useApolloQuery(...request);
  const screen = useContext(NavigationContext);
  const { observable } = answer;
  const { variables, options } = observable;
  const requestKey = JSON.stringify([variables, options.fetchPolicy]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other variables may have an older answer in the cache
  useEffect(() => {
    const refresh = () => {
      // A screen that is covered by another one refreshes when it gets the focus again. But the one
      // in front may wait for what it couldn't read: filters show how many recipes it has found.
      const { error: failed } = observable.getCurrentResult();
      if (failed || screen?.isFocused() !== false) refreshIfOutdated(observable);
    };
    refresh();
    const { restMs } = observable.options.context ?? {};
    const news = restMs ? newsReceived.pipe(debounceTime(restMs)) : newsReceived;
    const subscription = news.subscribe(refresh);
    const stopWatchingScreen = screen?.addListener('focus', refresh);
    return () => {
      subscription.unsubscribe();
      stopWatchingScreen?.();
    };
  }, [observable, requestKey, screen]);
  const { refetch, failure } = useRefetch(answer);
  const error = answer.error ?? failure;
  // After "not found", Apollo still returns the former data.
  const data = isNotFound(error) ? undefined : answer.data;
  return { ...answer, data, error, refetch };
}) as typeof useApolloQuery;
