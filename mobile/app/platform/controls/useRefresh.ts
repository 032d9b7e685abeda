import { useState } from 'react';
import type { RefreshControlProps } from './RefreshControl.types';

const SHORTEST_SPIN_MS = 500;

/**
 * Returns whether a list is being refreshed. After a pull, this stays true long enough for the
 * spinner to be visible.
 */
export function useRefresh({
  onRefresh,
  refreshing = false,
}: Pick<RefreshControlProps, 'onRefresh' | 'refreshing'>) {
  const [isReading, setIsReading] = useState(false);
  const refresh = async () => {
    setIsReading(true);
    const spins = new Promise(resolve => setTimeout(resolve, SHORTEST_SPIN_MS));
    // The list itself shows an error.
    await Promise.allSettled([onRefresh(), spins]);
    setIsReading(false);
  };
  return { isBusy: isReading || refreshing, refresh };
}
