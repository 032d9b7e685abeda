import { Image, StyleSheet } from 'react-native';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { send } from '../../core/data/send';
import { useSheet } from '../../core/sheets';
import { DELETE_RECIPE_MUTATION } from '../catalog/recipeChangesCatalog';
import { leaveRecipe } from '../leaveRecipe';

type Props = {
  recipe: { id: string };
  /** Called after the deletion, instead of closing the recipe's screens. */
  onDeleteCallback?: () => Promise<void>;
};

/** Asks for confirmation before a recipe is deleted. */
export function ConfirmDeleteRecipeModal({ recipe, onDeleteCallback }: Props) {
  const { closeSheet } = useSheet();
  const isOpen = useIsOpen();

  const deleteRecipe = useOneAtATime(async () => {
    const isDeleted = await send(DELETE_RECIPE_MUTATION, { recipeId: recipe.id });
    if (!isDeleted || !isOpen.current) return;
    if (onDeleteCallback) await onDeleteCallback();
    else {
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
