import { escapeRegex } from '../core/utils/text';

const MOST_SUGGESTED = 10;

export type Ingredient = { node: { id: string; name: string } };

const beginsWith = (name: string, text: string) =>
  name.toLowerCase().startsWith(text.toLowerCase());

const byNameLength = (one: Ingredient, other: Ingredient) =>
  one.node.name.length - other.node.name.length;

/** The ingredients whose names hold the text: first those that begin with it, in the given order. */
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
  /** The first suggestion continues the typed text, and is what "done" adds. */
  isCompleted: boolean;
};

export const EMPTY_SEARCH: Search<never> = { text: '', suggestions: [], isCompleted: false };

/** The search after its text was changed to `text`. */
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
    // The first one takes away the completion only: every typed letter stays.
    return { text: search.isCompleted ? search.text : text, suggestions, isCompleted: false };
  }
  const isCompleted = suggestions.length > 0 && beginsWith(suggestions[0].node.name, text);
  return { text, suggestions, isCompleted };
}
