import { useCallback, useEffect, useRef } from 'react';

/** One function for the component's whole life, which does what `callback` does now. */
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
