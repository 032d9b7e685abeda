import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { type STEPS, useQuantity } from './useQuantity';

type Options = {
  /** What can be added. A list may reuse the buttons for another product. */
  id: string;
  /**
   * The quantity of what has been added, with unsaved changes. Null if it isn't added, and undefined
   * as long as that is unknown.
   */
  quantity: number | null | undefined;
  steps?: keyof typeof STEPS;
  /**
   * Resolves to false if nothing was added. If the buttons have gone before the entry exists,
   * `leftAt` returns the quantity that they showed last, or 0 after a removal, because they
   * can't save it any more.
   */
  add: (quantity: number, leftAt: () => number | undefined) => Promise<unknown> | unknown;
  /** Waits this long before adding, so that the first presses are sent together. */
  addPauseMs?: number;
  onChange: (quantity: number, shown: number) => void;
  remove: () => unknown;
};

type Adding = {
  id: string;
  quantity: number;
  /** When the user pressed, it was unknown whether the product had been added before. */
  isUnsure: boolean;
};

/**
 * Returns the quantity of a product that can be added and removed, or null while it isn't added. An
 * added product shows at once, before its entry exists.
 */
export function useAddedQuantity(options: Options) {
  const { id, quantity: stored, steps = 'tenths' } = options;
  const [adding, setAdding] = useState<Adding>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isStored = typeof stored === 'number';
  const isAdding = !isStored && adding?.id === id;

  /** The latest addition that was sent, with the quantity that was chosen since. */
  const sent = useRef<{ quantity: number }>(undefined);
  const shownId = useRef<string>(undefined);
  useLayoutEffect(() => {
    shownId.current = id;
    return () => {
      shownId.current = undefined;
    };
  }, [id]);

  const add = (quantity: number) => {
    setAdding({ id, quantity, isUnsure: stored === undefined });
    clearTimeout(timer.current);
    timer.current = setTimeout(async () => {
      timer.current = undefined;
      const addition = { quantity };
      sent.current = addition;
      const leftAt = () => (shownId.current === id ? undefined : addition.quantity);
      const isAdded = (await options.add(quantity, leftAt)) !== false;
      if (!isAdded) setAdding(latest => (latest?.id === id ? undefined : latest));
    }, options.addPauseMs ?? 0);
  };

  /** The entry has arrived with another quantity than the user has chosen meanwhile. */
  const adoptChosen = useEffectEvent(() => {
    if (!isStored || adding?.id !== id) return;
    setAdding(undefined);
    // New entries have a quantity of 1. Another one had been there before, and keeps its own.
    if (adding.isUnsure && stored !== 1) return;
    if (adding.quantity !== stored) options.onChange(adding.quantity, stored);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when an entry arrives
  useEffect(() => adoptChosen(), [isStored, id]);

  const { quantity, increase, decrease } = useQuantity({
    id,
    quantity: (isAdding ? adding.quantity : stored) ?? 0,
    steps,
    onChange: (chosen, shown) => {
      if (!isAdding) return options.onChange(chosen, shown);
      if (timer.current) return add(chosen);
      if (sent.current) sent.current.quantity = chosen;
      setAdding(latest => latest && { ...latest, quantity: chosen });
    },
  });

  return {
    quantity: isAdding || isStored ? quantity : null,
    increase,
    decrease,
    add: () => add(1),
    remove: () => {
      clearTimeout(timer.current);
      timer.current = undefined;
      if (sent.current) sent.current.quantity = 0;
      setAdding(undefined);
      options.remove();
    },
  };
}
