import { createSignal, useSignal } from '../store/signal';

const isOnScreen = createSignal(false);

export const setToastOnScreen = isOnScreen.set;

/** Whether a toast is on screen. What it would cover can then move away. */
export const useToastOnScreen = () => useSignal(isOnScreen);
