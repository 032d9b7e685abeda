import { useEffect, useState } from 'react';
import { getTodayKey } from '../../core/utils/dayKeys';
import { appState } from '../../platform/services/appState';

const CHECK_EVERY_MS = 60_000;

/**
 * Returns today's date. On a phone, a screen may stay open for days, so it is checked regularly.
 */
export function useToday() {
  const [today, setToday] = useState(getTodayKey);
  useEffect(() => {
    const check = () => setToday(getTodayKey());
    const timer = setInterval(check, CHECK_EVERY_MS);
    const stopWatching = appState.onChange(check);
    return () => {
      clearInterval(timer);
      stopWatching();
    };
  }, []);
  return today;
}
