import type { Maybe } from '../core/utils/maybe';

type ImportedRecipe = {
  loading?: Maybe<boolean>;
  published?: Maybe<boolean>;
  publishedBy?: Maybe<{ id: string }>;
  sourceUrl?: Maybe<string>;
  importType?: Maybe<string>;
  ingredientCount?: Maybe<number>;
};

/** What a card shows of a recipe that isn't finished: it is read from elsewhere, or being edited. */
export function getCardStates(recipe: ImportedRecipe) {
  const { loading, published, publishedBy, sourceUrl, importType, ingredientCount } = recipe;
  const isDraft = !loading && !published;
  const isImported = !!sourceUrl || importType === 'PHOTO' || importType === 'URL';
  const isOwnDraft = isDraft && !!publishedBy?.id;
  return {
    showImportingState: !!loading && !published,
    showReadyForReviewState: isOwnDraft && isImported,
    showErrorState: isDraft && !ingredientCount && !!sourceUrl,
    showEditRecipePending: isOwnDraft && !isImported,
  };
}
