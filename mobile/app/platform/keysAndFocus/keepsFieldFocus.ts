import type { KeepsFieldFocus } from './keepsFieldFocus.types';

// On phones, a field keeps the focus anyway.
export const keepsFieldFocus: KeepsFieldFocus = {};
