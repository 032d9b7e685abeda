import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { useWhen } from '../components/hooks/useWhen';
import { joinLines } from '../platform/keysAndFocus/joinLines';
import { keepPastedLines } from '../platform/keysAndFocus/keepPastedLines';
import { EMPTY_SEARCH, type Ingredient, type Search, withText } from './ingredientSuggestions';

const SCREEN_OPENS_MS = 250;

/**
 * Keeps the state of a screen on which the user types ingredients. Pass `field` to its
 * `SearchHeader`, which gets the focus at once.
 */
export function useIngredientSearch<Edge extends Ingredient>(
  ingredients: readonly Edge[],
  compare?: (one: Edge, other: Edge) => number,
) {
  const [search, setSearch] = useState<Search<Edge>>(EMPTY_SEARCH);
  const input = useRef<TextInputInstance | null>(null);
  useEffect(() => {
    const focus = setTimeout(() => input.current?.focus(), SCREEN_OPENS_MS);
    return () => clearTimeout(focus);
  }, []);

  // The user may have typed before the ingredients were loaded.
  useWhen(ingredients.length > 0, () =>
    setSearch(known => (known.text ? withText(known, known.text, ingredients, compare) : known)),
  );

  const reset = () => setSearch(EMPTY_SEARCH);
  const field = {
    back: true,
    blurOnSubmit: false,
    getRef: ({ _root }: { _root: TextInputInstance | null }) => {
      input.current = _root;
      if (_root) keepPastedLines(_root);
    },
    keyboardType: 'default',
    onChangeText: (text: string) =>
      setSearch(known => withText(known, joinLines(text), ingredients, compare)),
    onResetSearch: reset,
    returnKeyType: 'done',
    value: search.text,
  } as const;
  return { ...search, field, reset };
}
