import { useEffect } from 'react';
import { announce } from '../../platform/keysAndFocus/announce';

/** To be used beside `accessibilityLiveRegion`, so that iPhones also say the message. */
export const useAnnounced = (message?: string) =>
  useEffect(() => {
    if (message) announce(message);
  }, [message]);
