import type { HoldFocus } from './modalFocus.types';

// On phones, `accessibilityViewIsModal` does this.
export const holdFocus: HoldFocus = () => () => {};
