import { getShowcaseVisible } from '../onboarding/showcase';
import { appStore } from '../store/appStore';
import { isAnyModalOpen } from '../store/slices/modal';

/** Prompts appear one at a time, and never over something that the user has opened. */
export const canPrompt = () => !getShowcaseVisible() && !isAnyModalOpen(appStore.getState());
