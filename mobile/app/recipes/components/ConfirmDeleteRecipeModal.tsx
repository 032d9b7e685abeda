import { Image, StyleSheet } from 'react-native';
import { QuestionSheet } from '../../components/common/QuestionSheet';
import { useIsOpen } from '../../components/common/useIsOpen';
import { useOneAtATime } from '../../components/common/useOneAtATime';
import { send } from '../../core/graphql/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { getRouteBelow } from '../../core/navigation/navigationState';
import { useSheet } from '../../core/sheets';
import { DELETE_RECIPE_MUTATION } from '../catalog/recipeChangesCatalog';

/** Closes the recipe's own screen and its editor, because neither has anything to show any more. */
function leaveRecipe(recipeId: string) {
  const below = getRouteBelow();
  const params = below?.params as { recipe?: { id: string } } | undefined;
  if (below?.name === 'RecipeContainer' && params?.recipe?.id === recipeId) {
    NavigationService.goBack();
  }
  NavigationService.goBack();
}

type Props = {
  recipe: { id: string };
  /** Called after the deletion, instead of closing the recipe's screens. */
  onDeleteCallback?: () => void;
};

/** Asks for confirmation before a recipe is deleted. */
export function ConfirmDeleteRecipeModal({ recipe, onDeleteCallback }: Props) {
  const { closeSheet } = useSheet();
  const isOpen = useIsOpen();

  const deleteRecipe = useOneAtATime(async () => {
    if (!(await send(DELETE_RECIPE_MUTATION, { recipeId: recipe.id }))) return;
    if (onDeleteCallback) onDeleteCallback();
    else if (isOpen.current) {
      leaveRecipe(recipe.id);
      closeSheet();
    }
  });

  return (
    <QuestionSheet
      isWarning
      mainButton="Yes, delete this recipe"
      onMainPress={deleteRecipe}
      onOtherPress={closeSheet}
      onPressOutside={closeSheet}
      otherButton="Cancel"
      picture={
        <Image
          resizeMode="contain"
          source={require('../../../assets/icons/recipe/delete-recipe.png')}
          style={styles.picture}
        />
      }
      text={'This will permanently delete your recipe.\nAre you sure?'}
      title="Delete Recipe"
    />
  );
}
ConfirmDeleteRecipeModal.displayName = 'ConfirmDeleteRecipeModal';

const styles = StyleSheet.create({ picture: { height: 120, marginTop: 10, width: 160 } });
