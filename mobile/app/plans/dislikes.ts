import type { DislikedIngredient } from '../core/actions/recipeFilterActions';
import { change, changeOfCache, defineChange } from '../core/data/change';
import { client } from '../core/data/client';
import { refetchQuerySilent } from '../core/data/read';
import {
  ADD_DISLIKED_INGREDIENTS_MUTATION,
  REMOVE_DISLIKED_INGREDIENTS_MUTATION,
} from '../products/catalog/ingredientsCatalog';
import { ALL_DIET_PREFERENCES_QUERY } from './catalog/dietPreferencesCatalog';

/** Returns what the user dislikes, with unsaved changes, or undefined while it is unknown. */
export const knownDislikes = (): DislikedIngredient[] | undefined =>
  client
    .readQuery({ query: ALL_DIET_PREFERENCES_QUERY }, true)
    ?.userDislikedIngredientsIngredients.edges.map(({ node }) => node.ingredient);

type DislikesChange = { ingredients: readonly DislikedIngredient[]; areDisliked: boolean };

const edgeOf = ({ id, name }: DislikedIngredient) => ({
  __typename: 'DislikedIngredientEdge',
  node: {
    __typename: 'DislikedIngredientNode',
    id: `of ingredient ${id}`,
    ingredient: { __typename: 'CoreIngredientNode', id, name },
  },
});

const shown = ({ ingredients, areDisliked }: DislikesChange) =>
  changeOfCache(cache =>
    cache.updateQuery({ query: ALL_DIET_PREFERENCES_QUERY }, known => {
      if (!known) return known;
      const { edges, ...connection } = known.userDislikedIngredientsIngredients;
      const changed = new Set(ingredients.map(({ id }) => id));
      const others = edges.filter(({ node }) => !changed.has(node.ingredient.id));
      return {
        ...known,
        userDislikedIngredientsIngredients: {
          ...connection,
          edges: areDisliked ? [...others, ...ingredients.map(edgeOf)] : others,
        },
      };
    }),
  );

const DISLIKES = defineChange<DislikesChange>({
  name: 'dislikes',
  isPersonal: () => true,
  recordIds: ({ ingredients }) => ingredients.map(({ id }) => `disliked ${id}`),
  show: changes => changes.map(shown),
  send({ ingredients, areDisliked }, post) {
    const ingredientIds = ingredients.map(({ id }) => id);
    return areDisliked
      ? post(ADD_DISLIKED_INGREDIENTS_MUTATION, { ingredientIds })
      : post(REMOVE_DISLIKED_INGREDIENTS_MUTATION, { ingredientIds });
  },
  refused: () => 'Could not save disliked ingredients. Please, try again later.',
  onSaved: () => refetchQuerySilent(ALL_DIET_PREFERENCES_QUERY),
});

/** Stores that the user dislikes these ingredients, or no longer. Resolves as `change` does. */
export const changeDislikes = (ingredients: readonly DislikedIngredient[], areDisliked: boolean) =>
  change(DISLIKES, { ingredients, areDisliked });
