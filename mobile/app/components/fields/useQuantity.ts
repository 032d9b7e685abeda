import { useLayoutEffect, useRef, useState } from 'react';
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

type Steps = (typeof STEPS)['whole'];

type Options = {
  /** What is counted. A list may reuse the buttons for something else. */
  id?: string;
  /** The stored quantity, with unsaved changes. */
  quantity: number;
  steps?: keyof typeof STEPS | Steps;
  /** Receives the new quantity, and the one that the user saw. */
  onChange: (quantity: number, shown: number) => void;
};

/**
 * Returns a quantity that changes at once with each press, and the functions of its buttons. What
 * is stored follows later, one value after the other: only one that wasn't chosen here replaces
 * what the user has chosen since.
 */
export function useQuantity({ id, quantity: stored, steps = 'tenths', onChange }: Options) {
  const [known, setKnown] = useState({ id, stored, chosen: [] as readonly number[] });
  let { chosen } = known;
  if (known.id !== id) chosen = [];
  else if (known.stored !== stored) {
    chosen = chosen.includes(stored) ? chosen.slice(chosen.lastIndexOf(stored) + 1) : [];
  }
  if (known.id !== id || known.stored !== stored) setKnown({ id, stored, chosen });
  const quantity = chosen.at(-1) ?? stored;

  // Two presses can come before the first one is drawn.
  const latest = useRef(quantity);
  useLayoutEffect(() => {
    latest.current = quantity;
  });

  const { up, down } = typeof steps === 'string' ? STEPS[steps] : steps;
  const choose = (next: (quantity: number) => number) => () => {
    triggerHapticFeedback();
    const before = latest.current;
    const after = next(before);
    if (after === before) return;
    latest.current = after;
    setKnown(last => ({ ...last, chosen: [...last.chosen, after] }));
    onChange(after, before);
  };
  return { quantity, increase: choose(up), decrease: choose(down) };
}
