import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { getShowcaseVisible } from '../onboarding/showcase';
import { appStore } from '../store/appStore';
import { isAnyModalOpen, isTouring } from '../store/slices/modal';
import { isSelecting } from '../store/slices/productOptionsCards';

/** Nothing may cover what the user is writing, or selecting in a list. */
export const isUserBusy = () => keyboard.isTyping() || isSelecting(appStore.getState());

/** Prompts appear one at a time, and never over something that the user has opened or is doing. */
export function canPrompt() {
  const state = appStore.getState();
  const isBusy = isAnyModalOpen(state) || isUserBusy();
  return !getShowcaseVisible() && !isTouring(state) && !isBusy;
}
