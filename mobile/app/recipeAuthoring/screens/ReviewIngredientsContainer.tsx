import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useOnMount } from '../../components/hooks/useOnMount';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/controls/alert';
import { getImportedCollectionId } from '../../recipes/getImportedCollectionId';
import { leaveRecipe } from '../../recipes/leaveRecipe';
import { importedRecipes } from '../../recipes/openImportedRecipes';
import { openAboveMyRecipes } from '../../recipes/openMyRecipes';
import { ReviewList } from '../components/ReviewList';

const STOP = "Yes, I'm sure!";

/**
 * Leaves the review. The recipe stays among the imported ones, so that it can be reviewed later.
 */
async function stopImport(recipeId: string) {
  const answer = await alert('', 'Are you sure you want to stop the recipe import?', [
    { text: 'Cancel', style: 'cancel' },
    { text: STOP },
  ]);
  if (answer !== STOP) return;
  const collectionId = await getImportedCollectionId();
  leaveRecipe(recipeId);
  openAboveMyRecipes(...importedRecipes(collectionId));
}

export default function ReviewIngredientsContainer({
  navigation,
  route,
}: ScreenProps<'ReviewIngredientsContainer'>) {
  const { recipeId, navFrom, cameFromEditContainer } = route.params;
  const stop = useOneAtATime(() => stopImport(recipeId));

  useOnMount(() => {
    if (navFrom !== 'unpublishedRecipe') return;
    alert('', 'Review the ingredients and directions to complete this recipe import');
  });

  return (
    <ReviewList
      goBack={cameFromEditContainer ? navigation.goBack : stop}
      goOn={() => {
        if (cameFromEditContainer) navigation.goBack();
        else NavigationService.navigate('ReviewRecipeDirectionsContainer', route.params);
      }}
      hints={{
        filled: 'Review each ingredient to make sure they are correct.\nTap to edit.',
        empty: cameFromEditContainer
          ? 'No ingredients for this recipe.\nTap below to enter new ingredients.'
          : 'No ingredients found.\nTap below to enter new ingredients.',
      }}
      isEditing={cameFromEditContainer}
      isFirst
      list="ingredients"
      recipeId={recipeId}
      title="Ingredient List"
      unreadable="There was a problem parsing the ingredient list. Make sure each recipe ingredient is on a new line."
    />
  );
}
