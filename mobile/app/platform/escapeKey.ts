import type { OnEscape } from './escapeKey.types';

// The phone's back key is answered by the root stack.
export const onEscape: OnEscape = () => () => {};
