import { useEffect, useRef, useState } from 'react';

const REST_MS = 2000;

type Shown = { itemIds: ReadonlySet<string>; hasButton: boolean };

/**
 * If a ticked row disappeared at once, the next tap would hit its neighbour. So the visible rows
 * stay until the user has stopped tapping for two seconds, and the button at the lower edge doesn't
 * appear before that. `rests` changes when that time is over.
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
