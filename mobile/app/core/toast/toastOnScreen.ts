import { createSignal, useSignal } from '../store/signal';

const isOnScreen = createSignal(false);

export const setToastOnScreen = isOnScreen.set;

/** Tells whether there is a toast, for what would lie below it. */
export const useToastOnScreen = () => useSignal(isOnScreen);
