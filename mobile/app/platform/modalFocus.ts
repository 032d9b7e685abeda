import type { HoldFocus } from './modalFocus.types';

// On the phone `accessibilityViewIsModal` does it.
export const holdFocus: HoldFocus = () => () => {};
