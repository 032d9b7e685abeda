import { useEffect, useRef, useState } from 'react';

const REST_MS = 2000;

type Shown = { itemIds: ReadonlySet<string>; hasButton: boolean };

/**
 * A row that leaves at once lets the next tap hit its neighbour. So what the list shows when somebody begins
 * to tap stays until the taps have rested, and nothing rises over it. `rests` changes when that may be over.
 */
export function useSteadyRows() {
  const held = useRef<Shown>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [rests, setRests] = useState(0);
  useEffect(() => () => clearTimeout(timer.current), []);

  const hold = (shown: Shown) => {
    held.current ??= shown;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      held.current = undefined;
      setRests(count => count + 1);
    }, REST_MS);
  };
  return { held, hold, rests };
}
