import { readOnce } from '../core/data/read';
import { shareLink } from '../core/sharing/shareLink';
import type { Maybe } from '../core/utils/maybe';
import { isWebAddress } from '../core/utils/webAddress';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';

type SharedRecipe = {
  id: string;
  dynamicLink?: Maybe<string>;
  isOpenToOthers?: Maybe<boolean>;
  sourceUrl?: Maybe<string>;
};

/** While a recipe's screen is loading, it has only what the pressed card knew. */
async function readRecipe(id: string): Promise<SharedRecipe | null | undefined> {
  return (await readOnce(RECIPE_QUERY, { id })).recipe;
}

/**
 * Only the household can open an imported recipe that isn't published, so the address of its web
 * page is shared instead.
 */
export const shareRecipe = (shown: SharedRecipe) =>
  shareLink('recipe', async () => {
    const recipe = shown.dynamicLink ? shown : await readRecipe(shown.id);
    return recipe?.isOpenToOthers === false && isWebAddress(recipe.sourceUrl)
      ? recipe.sourceUrl
      : recipe?.dynamicLink;
  });
