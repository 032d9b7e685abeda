import type { OnEscape } from './escapeKey.types';

// On phones, the root stack handles the back button.
export const onEscape: OnEscape = () => () => {};
