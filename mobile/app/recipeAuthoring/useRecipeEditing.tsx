import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useDeviceBack } from '../components/hooks/useDeviceBack';
import { useOneAtATime } from '../components/hooks/useOneAtATime';
import { offerToLeaveUnsaved } from '../components/sheets/offerToLeaveUnsaved';
import { changeOfRecords } from '../core/data/change';
import { readNow } from '../core/data/read';
import { request, send } from '../core/data/send';
import { logError } from '../core/logging/log';
import { NavigationService } from '../core/navigation/navigationService';
import { closeSheet, openSheet } from '../core/sheets';
import { alert } from '../platform/controls/alert';
import { EDIT_RECIPE_MUTATION } from '../recipes/catalog/recipeAuthoringCatalog';
import { DELETE_RECIPE_MUTATION } from '../recipes/catalog/recipeChangesCatalog';
import { RECIPE_QUERY, type Recipe } from '../recipes/catalog/recipesCatalog';
import { ConfirmDeleteRecipeModal } from '../recipes/components/ConfirmDeleteRecipeModal';
import { getImportedCollectionId } from '../recipes/getImportedCollectionId';
import { leaveRecipe } from '../recipes/leaveRecipe';
import { importedRecipes } from '../recipes/openImportedRecipes';
import { openAboveMyRecipes } from '../recipes/openMyRecipes';

/**
 * Deletes a copy that the user didn't publish. It checks this again, because an earlier attempt to
 * publish may have succeeded late.
 */
async function deleteUnpublished(recipeId: string) {
  try {
    const { recipe } = await readNow(RECIPE_QUERY, { id: recipeId });
    if (!recipe || recipe.published) return;
    await request(DELETE_RECIPE_MUTATION, { recipeId });
  } catch (error) {
    logError(error);
  }
}

async function openImportsAfterDeletion(recipeId: string) {
  const collectionId = await getImportedCollectionId();
  closeSheet();
  leaveRecipe(recipeId);
  openAboveMyRecipes(...importedRecipes(collectionId));
}

type Editing = {
  recipeId: string;
  /** Undefined until it has loaded. */
  recipe?: Recipe | null;
  /**
   * The recipe is a copy that was created for editing. It is deleted if the user leaves without
   * publishing it.
   */
  isNewRemix?: boolean;
  isImport?: boolean;
};

/** Returns the functions that publish, delete or leave an edited recipe. */
export function useRecipeEditing({ recipeId, recipe, isNewRemix, isImport }: Editing) {
  const navigation = useNavigation();
  const [isPublishing, setPublishing] = useState(false);
  const isThrownAway = !!isNewRemix && recipe !== null && !recipe?.published;

  const leave = useOneAtATime(async () => {
    if (isThrownAway) {
      // Before the copy has loaded, nobody can have changed it.
      if (recipe && !(await offerToLeaveUnsaved())) return;
      deleteUnpublished(recipeId);
    }
    navigation.goBack();
  });

  useDeviceBack(leave, isThrownAway);

  const publish = useOneAtATime(async () => {
    if (!recipe) return;
    if (recipe.published) {
      navigation.goBack();
      return;
    }
    if (recipe.recipeingredientSet.edges.length === 0) {
      alert('', 'You must add at least one ingredient');
      return;
    }
    setPublishing(true);
    const { id, title } = recipe;
    const isPublished = await send(EDIT_RECIPE_MUTATION, { recipeId: id, published: true });
    const published = { published: true, isOpenToOthers: true };
    if (isPublished) changeOfRecords([`RecipeNode:${id}`], published).store();
    if (isPublished && navigation.isFocused()) {
      leaveRecipe(id);
      NavigationService.openAbove('RecipeSearchContainer', [
        'RecipeContainer',
        { recipe: { id, title }, cameFromEditContainer: true },
      ]);
    }
    setPublishing(false);
  });

  const confirmDeletion = () => {
    if (!recipe) return;
    const onDeleteCallback = isImport ? () => openImportsAfterDeletion(recipe.id) : undefined;
    openSheet(<ConfirmDeleteRecipeModal onDeleteCallback={onDeleteCallback} recipe={recipe} />);
  };

  return { leave, publish, isPublishing, confirmDeletion };
}
