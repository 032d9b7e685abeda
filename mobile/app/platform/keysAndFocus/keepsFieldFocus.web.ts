import type { KeepsFieldFocus } from './keepsFieldFocus.types';

const pressed = { onMouseDown: (event: MouseEvent) => event.preventDefault() };

export const keepsFieldFocus = pressed as KeepsFieldFocus;
