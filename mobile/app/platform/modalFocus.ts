import type { HoldFocus } from './modalFocus.types';

// On the phone properties of the views tell its screen reader.
export const holdFocus: HoldFocus = () => () => {};
