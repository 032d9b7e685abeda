/*
 * Derives four flags for a recipe card from the recipe's import and publishing fields. A published
 * recipe gets none of them, and while loading only the importing flag can be set.
 */
import type { Maybe } from '../core/utils/maybe';

type ImportedRecipe = {
  loading?: Maybe<boolean>;
  published?: Maybe<boolean>;
  publishedBy?: Maybe<{ id: string }>;
  sourceUrl?: Maybe<string>;
  importType?: Maybe<string>;
  ingredientCount?: Maybe<number>;
};

/** Returns the states that a card shows while a recipe is being imported or edited. */
export function getCardStates(recipe: ImportedRecipe) {
  const { loading, published, publishedBy, sourceUrl, importType, ingredientCount } = recipe;
  const isDraft = !loading && !published;
  const isImported = !!sourceUrl || importType === 'PHOTO' || importType === 'URL';
  const isOwnDraft = isDraft && !!publishedBy?.id;
  // The flags can overlap: an own draft with a sourceUrl and 0 ingredients is both ready for
  // review and an error.
  return {
    showImportingState: !!loading && !published,
    showReadyForReviewState: isOwnDraft && isImported,
    showErrorState: isDraft && !ingredientCount && !!sourceUrl,
    showEditRecipePending: isOwnDraft && !isImported,
  };
}
