import { useCloseOnBack } from './useCloseOnBack';

/** Lets the back button and Escape end a state of the screen. */
export function CloseOnBack({ onBack }: { onBack: () => void }) {
  useCloseOnBack(onBack);
  return null;
}
