import { useEffect, useState } from 'react';
import { getTodayKey } from './planDates';

const CHECK_EVERY_MS = 60_000;

/** Returns today's date. On a phone, a screen may stay open for days, so it is checked regularly. */
export function useToday() {
  const [today, setToday] = useState(getTodayKey);
  useEffect(() => {
    const timer = setInterval(() => setToday(getTodayKey()), CHECK_EVERY_MS);
    return () => clearInterval(timer);
  }, []);
  return today;
}
