import { readNow, refetchQuerySilent, useQuery } from '../core/data/read';
import { Refusal, reasonOf } from '../core/toast/failures';
import { RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS } from '../recipes/catalog/recipesCatalog';
import { RECIPE_LISTS, type RecipeListName, writeList } from './recipeLists';
import { saveSharedText } from './saveSharedText';
import { useUnsentText } from './unsentTexts';

const QUERY = RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS;

/** Resolves to whether the back end accepts a request; rejects if it doesn't answer. */
async function isAccepted(request: Promise<unknown>) {
  try {
    await request;
    return true;
  } catch (error) {
    if (reasonOf(error) === undefined) throw error;
    return false;
  }
}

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
    const post = (list: string, shown: typeof entries) =>
      // The back end expects the recipe's title before the list.
      send(recipeId, `${now.title ?? ''}\n\n${list.trim()}`, shown, unsent);
    const isSaved = await saveSharedText({
      unsent,
      theirs: writeList(entries),
      send: list => post(list, entries),
      // The back end answers a repeated change as before. It refuses a new one, unless the list is
      // empty.
      wasSaved: async () => entries.length > 0 && isAccepted(post(unsent.text, [])),
      keep,
    });
    if (!isSaved) return false;
    await refetchQuerySilent(QUERY, variables);
    forget();
    return true;
  }

  return { query, recipe, text, isEmpty: !saved, isChanged: !!unsent, write, forget, save };
}
