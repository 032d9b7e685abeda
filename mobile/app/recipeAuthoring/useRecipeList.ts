import { readNow } from '../core/graphql/read';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { useQuery } from '../core/graphql/useQuery';
import { Refusal } from '../core/toast/failures';
import { RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS } from '../recipes/catalog/recipesCatalog';
import { RECIPE_LISTS, type RecipeListName, writeList } from './recipeLists';
import { saveSharedText } from './saveSharedText';
import { useUnsentText } from './unsentTexts';

const QUERY = RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS;

/** Returns a recipe's ingredients or steps as one text, and the functions that edit and save it. */
export function useRecipeList(recipeId: string, name: RecipeListName) {
  const variables = { id: recipeId };
  const query = useQuery(QUERY, { variables });
  const { entriesOf, send } = RECIPE_LISTS[name];
  const recipe = query.data?.recipe;
  const saved = recipe ? writeList(entriesOf(recipe)) : '';
  const { text, unsent, write, keep, forget } = useUnsentText(`${name} ${recipeId}`, saved);

  /** Resolves to whether the text is saved; rejects after an error. */
  async function save() {
    if (!unsent) return true;
    const { recipe: now } = await readNow(QUERY, variables);
    if (!now) throw new Refusal('This recipe is no longer there');
    const entries = entriesOf(now);
    const isSaved = await saveSharedText({
      unsent,
      theirs: writeList(entries),
      // The back end expects the recipe's title before the list.
      send: list => send(recipeId, `${now.title ?? ''}\n\n${list.trim()}`, entries),
      keep,
    });
    if (!isSaved) return false;
    await refetchQuerySilent(QUERY, variables);
    forget();
    return true;
  }

  return { query, recipe, text, isEmpty: !saved, isChanged: !!unsent, write, forget, save };
}
