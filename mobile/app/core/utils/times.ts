import type { Maybe } from './maybe';

export function formatTimeFromSeconds(seconds: Maybe<number>) {
  if (seconds === 0) return '0 min';
  if (!seconds) return '';
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  return [hours && `${hours} hr`, minutes && `${minutes} min`].filter(Boolean).join(' ');
}

/** The reminder's hours run from 1 to 24: 12 is 12 AM, and 24 is 12 PM. */
export function dayHourFormat(dayHour: number) {
  const isAfternoon = dayHour > 12;
  const hour = isAfternoon ? dayHour - 12 : dayHour;
  return `${String(hour).padStart(2, '0')}:00 ${isAfternoon ? 'PM' : 'AM'}`;
}
