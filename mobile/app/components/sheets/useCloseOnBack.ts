import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import { IsScreenInFront } from '../../core/navigation/isScreenInFront';
import { onBackButton } from '../../platform/keysAndFocus/backButton';
import { onEscape } from '../../platform/keysAndFocus/escapeKey';

/** True inside the main modal, where the back button does nothing. */
export const IgnoresBackButton = createContext(false);

/** True inside a sheet that closes, from which the back button and Escape pass on to the next. */
export const IsLeaving = createContext(false);

/**
 * Calls `close` when the user presses Escape or the back button. A screen that is covered, or in
 * another tab, leaves the press to the one in front.
 */
export function useCloseOnBack(close: () => void, isOpen = true) {
  const ignoresBackButton = useContext(IgnoresBackButton);
  const listens = !useContext(IsLeaving) && isOpen;
  const isScreenInFront = useContext(IsScreenInFront);

  const leave = useEffectEvent((isIgnored: boolean) => {
    const isMeant = isScreenInFront();
    if (isMeant && !isIgnored) close();
    return isMeant;
  });
  const onBack = useEffectEvent(() => leave(ignoresBackButton));

  useEffect(() => {
    if (!listens) return;
    const stopListening = [onEscape(() => leave(false)), onBackButton(onBack)];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, [listens]);
}
