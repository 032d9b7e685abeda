import { useState } from 'react';
import { isPassingThrough } from '../platform/tabKey';

/**
 * What a search field holds, what was last searched for (nothing before the first search), and
 * whether suggestions take the screen meanwhile.
 */
export function useSearch(onSubmit: (term: string) => void, firstTerm?: string) {
  const [typed, setTyped] = useState(firstTerm ?? '');
  const [submitted, setSubmitted] = useState(firstTerm);
  const [isSuggesting, setSuggesting] = useState(false);

  const submit = (term: string) => {
    setTyped(term);
    setSubmitted(term);
    setSuggesting(false);
    onSubmit(term);
  };

  return {
    typed,
    setTyped,
    submitted,
    submit,
    isSuggesting,
    setSuggesting,
    /** The typed text counts as searched for, without being recorded. */
    dismiss: () => {
      setSubmitted(typed);
      setSuggesting(false);
    },
    clear: () => {
      setTyped('');
      setSubmitted(undefined);
    },
    /** For `SearchHeader`. */
    field: {
      value: typed,
      onChangeText: (text: string) => {
        setTyped(text);
        setSuggesting(true);
      },
      onFocus: () => {
        if (!isPassingThrough()) setSuggesting(true);
      },
      onSubmit: () => submit(typed),
    },
  };
}
