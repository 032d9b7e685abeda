import { useState } from 'react';
import { isPassingThrough } from '../platform/keysAndFocus/tabKey';

/**
 * The state of a search field: the typed text, the last submitted search (undefined before the
 * first one), and whether suggestions are shown.
 */
export function useSearch(onSubmit: (term: string) => void, firstTerm?: string) {
  const [typed, setTyped] = useState(firstTerm ?? '');
  const [submitted, setSubmitted] = useState(firstTerm);
  const [isSuggesting, setSuggesting] = useState(false);

  const submit = (text: string) => {
    // Keyboards add a blank after a word that they have completed.
    const term = text.trim();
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
    /** Submits the typed text without adding it to the recent searches. */
    dismiss: () => {
      setSubmitted(typed);
      setSuggesting(false);
    },
    clear: () => {
      setTyped('');
      setSubmitted(undefined);
    },
    /** The props for `SearchHeader`. */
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
