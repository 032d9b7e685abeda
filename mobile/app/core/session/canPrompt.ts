import { getShowcaseVisible } from '../onboarding/showcase';
import { appStore } from '../store/appStore';
import { isAnyModalOpen, isTouring } from '../store/slices/modal';

/** Prompts appear one at a time, and never over something that the user has opened. */
export function canPrompt() {
  const state = appStore.getState();
  return !getShowcaseVisible() && !isTouring(state) && !isAnyModalOpen(state);
}
