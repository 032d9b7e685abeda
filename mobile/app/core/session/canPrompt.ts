import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { getShowcaseVisible } from '../onboarding/showcase';
import { appStore } from '../store/appStore';
import { isAnyModalOpen, isTouring } from '../store/slices/modal';

/**
 * Prompts appear one at a time, and never over something that the user has opened or is writing.
 */
export function canPrompt() {
  const state = appStore.getState();
  const isBusy = isAnyModalOpen(state) || keyboard.isTyping();
  return !getShowcaseVisible() && !isTouring(state) && !isBusy;
}
