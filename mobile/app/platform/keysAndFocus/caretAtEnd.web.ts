import type { CaretAtEnd } from './caretAtEnd.types';

export const caretAtEnd: CaretAtEnd = {
  onFocus: ({ target }) => {
    const field = target as unknown as HTMLTextAreaElement;
    field.setSelectionRange(field.value.length, field.value.length);
  },
};
