import { useCallback, useEffect, useRef } from 'react';

/** Returns a function that stays the same and always calls the latest `callback`. */
export function useLatestCallback<Values extends unknown[], Result>(
  callback: (...values: Values) => Result,
): (...values: Values) => Result;
export function useLatestCallback<Values extends unknown[]>(
  callback?: (...values: Values) => void,
): (...values: Values) => void;
export function useLatestCallback<Values extends unknown[]>(
  callback?: (...values: Values) => unknown,
) {
  const latest = useRef(callback);
  useEffect(() => {
    latest.current = callback;
  });
  return useCallback((...values: Values) => latest.current?.(...values), []);
}
