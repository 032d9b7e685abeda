import type { OnEscape } from './escapeKey.types';

// On the phone the root stack handles the back key.
export const onEscape: OnEscape = () => () => {};
