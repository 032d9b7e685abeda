import { escapeRegex } from '../core/utils/text';

const MOST_SUGGESTED = 10;

export type Ingredient = { node: { id: string; name: string } };

const beginsWith = (name: string, text: string) =>
  name.toLowerCase().startsWith(text.toLowerCase());

const byNameLength = (one: Ingredient, other: Ingredient) =>
  one.node.name.length - other.node.name.length;

/** Returns the ingredients whose names contain the text. Those that start with it come first. */
export function suggestIngredients<Edge extends Ingredient>(
  ingredients: readonly Edge[],
  text: string,
  compare: (one: Edge, other: Edge) => number = byNameLength,
) {
  if (!text) return [];
  const pattern = new RegExp(escapeRegex(text.trim()), 'i');
  const matches = ingredients.filter(({ node }) => pattern.test(node.name));
  const [first, rest] = [true, false].map(isFirst =>
    matches.filter(({ node }) => beginsWith(node.name, text) === isFirst),
  );
  first.sort(compare);
  return [...first, ...rest].slice(0, MOST_SUGGESTED);
}

export type Search<Edge extends Ingredient = Ingredient> = {
  text: string;
  suggestions: Edge[];
  /** The first suggestion is shown as a completion of the typed text, and "done" adds it. */
  isCompleted: boolean;
};

export const EMPTY_SEARCH: Search<never> = { text: '', suggestions: [], isCompleted: false };

/** Returns the state of the search after the user has changed its text. */
export function withText<Edge extends Ingredient>(
  search: Search<Edge>,
  text: string,
  ingredients: readonly Edge[],
  compare?: (one: Edge, other: Edge) => number,
): Search<Edge> {
  if (text && !text.trim()) return search;
  const suggestions = suggestIngredients(ingredients, text, compare);
  const isDeletion = text.length === search.text.length - 1 && beginsWith(search.text, text);
  if (isDeletion) {
    // The first deletion only removes the completion, so the typed letters stay.
    return { text: search.isCompleted ? search.text : text, suggestions, isCompleted: false };
  }
  const isCompleted = suggestions.length > 0 && beginsWith(suggestions[0].node.name, text);
  return { text, suggestions, isCompleted };
}
