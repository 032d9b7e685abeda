import type { KeepsFieldFocus } from './keepsFieldFocus.types';

// On the phone a field keeps the focus until it is told otherwise.
export const keepsFieldFocus: KeepsFieldFocus = {};
