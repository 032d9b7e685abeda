import { useHasBeenVisible } from '../components/hooks/useHasPassed';

const LIST_IS_DRAWN_MS = 100;

/** Whether the list had time to appear. Carts take longer to load, so they are requested after it. */
export const useIsListDrawn = () => useHasBeenVisible(LIST_IS_DRAWN_MS);
