import { useState } from 'react';
import { triggerHapticFeedback } from '../../platform/screen/haptics';

const toHundredths = (quantity: number) => Number(quantity.toFixed(2));

/**
 * The next quantity after a press. Quantities below 1 change in tenths, unless only whole numbers
 * make sense.
 */
export const STEPS = {
  tenths: {
    up: (quantity: number) => toHundredths(quantity + (quantity < 1 ? 0.1 : 1)),
    down: (quantity: number) => toHundredths(Math.max(quantity - (quantity > 1 ? 1 : 0.1), 0.1)),
  },
  whole: {
    up: (quantity: number) => toHundredths(quantity + 1),
    down: (quantity: number) => toHundredths(Math.max(quantity - 1, 1)),
  },
};

type Options = {
  /** What is counted. A list may reuse the buttons for something else. */
  id?: string;
  /** The stored quantity, with unsaved changes. */
  quantity: number;
  steps?: keyof typeof STEPS;
  /** Receives the new quantity, and the one that the user saw. */
  onChange: (quantity: number, shown: number) => void;
};

/** Returns a quantity that changes at once with each press, and the functions of its buttons. */
export function useQuantity({ id, quantity: stored, steps = 'tenths', onChange }: Options) {
  const [{ pressed, ...known }, setKnown] = useState<{
    id?: string;
    stored: number;
    pressed?: number;
  }>({ id, stored });
  const isKnown = known.id === id && known.stored === stored;
  if (!isKnown) setKnown({ id, stored });
  const quantity = (isKnown && pressed) || stored;

  const choose = (next: (quantity: number) => number) => () => {
    triggerHapticFeedback();
    const chosen = next(quantity);
    setKnown({ id, stored, pressed: chosen });
    onChange(chosen, quantity);
  };
  return { quantity, increase: choose(STEPS[steps].up), decrease: choose(STEPS[steps].down) };
}
