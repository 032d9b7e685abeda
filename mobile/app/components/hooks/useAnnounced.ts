import { useEffect } from 'react';
import { announce } from '../../platform/keysAndFocus/announce';

/** Lets iPhones say what the others find by its `accessibilityLiveRegion`. `LiveText` has both. */
export const useAnnounced = (message?: string) =>
  useEffect(() => {
    if (message) announce(message);
  }, [message]);
