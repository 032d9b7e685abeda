import type { SlideIn } from './slideIn.types';

/** On phones, the navigation package moves the screens. */
export const slideIn: SlideIn = () => {};
