import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import InfoBanner from '../../components/common/InfoBanner';
import { QuantityPill } from '../../components/common/QuantityPill';
import { useSheet } from '../../core/sheets';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { roundToHundredths } from '../../core/utils/units';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import { useAddRecipeToShoppingList } from '../../shoppingList/catalog/withShoppingListChanges';
import { setOnShoppingListOptimistic } from '../addRecipeTo';
import { useRecipe } from '../catalog/useRecipe';
import { exactScale } from '../exactScale';
import { AddIngredientsToPantryModal } from './AddIngredientsToPantryModal';

type ServingsProps = {
  servings: number;
  scaleFactor: number;
  onSelect: (servings: number) => void;
};

const Servings = ({ servings, scaleFactor, onSelect }: ServingsProps) => (
  <View style={styles.servings}>
    <Text style={styles.label}>SERVINGS</Text>
    {scaleFactor !== 1 && <Text style={styles.scaled}>{`SCALED ${scaleFactor}X`}</Text>}
    <QuantityPill
      iconSize={25}
      onDecrease={() => onSelect(Math.max(servings - 1, 1))}
      onIncrease={() => onSelect(servings + 1)}
    >
      {servings}
    </QuantityPill>
  </View>
);

/** Ingredients that are neither bought nor recorded in the pantry: the household may have them anyway. */
const getMissingIngredientsToAddToPantry = ({
  missingIngredients,
  selectedRecipeIngredientIds,
}: SelectIngredientsState) =>
  missingIngredients.filter(
    ({ node }) => node.coreIngredient && !selectedRecipeIngredientIds.has(node.id),
  );

export type AddRecipeToShoppingListModalProps = {
  recipe: { id: string };
  /** By which the recipe's amounts are multiplied at first. */
  scaleFactor?: number;
};

/** Puts what a recipe needs on the household's list, for as many people as are to be fed. */
export function AddRecipeToShoppingListModal({
  recipe: { id },
  scaleFactor: asked = 1,
}: AddRecipeToShoppingListModalProps) {
  const { closeSheet, openSheet } = useSheet();
  const recipeQuery = useRecipe(id);
  const addRecipe = useAddRecipeToShoppingList();
  const [chosenServings, chooseServings] = useState<number>();
  const { recipe } = recipeQuery;
  const ownServings = recipe?.servings;

  const scaleFactor =
    chosenServings && ownServings ? roundToHundredths(chosenServings / ownServings) : asked;

  const add = async (choice: SelectIngredientsState) => {
    try {
      const { data } = await addRecipe({
        recipeId: id,
        recipeIngredientIdsToAdd: [...choice.selectedRecipeIngredientIds],
        scaleFactor,
      });
      if (!data?.addRecipeToShoppingList.success) {
        ToastService.showToastInModal(`Could not add ${recipe?.title} to your shopping list`);
        return;
      }
    } catch (error) {
      showFailure(error);
      return;
    }
    setOnShoppingListOptimistic({ recipeId: id, isOnShoppingList: true });
    ToastService.showToastInModal(`${recipe?.title} was added to your shopping list`);
    const ingredients = getMissingIngredientsToAddToPantry(choice);
    if (ingredients.length > 0)
      openSheet(<AddIngredientsToPantryModal ingredients={ingredients} />);
    else closeSheet();
  };

  return (
    <SelectIngredientsModal
      disableOnZero
      HeaderComponent={
        recipe && (
          <>
            <InfoBanner text="Select the items you’d like to add to your shopping list" />
            <Servings
              onSelect={chooseServings}
              scaleFactor={scaleFactor}
              servings={chosenServings ?? Math.round((ownServings || 1) * asked)}
            />
          </>
        )
      }
      key={scaleFactor}
      onAdd={add}
      recipeQuery={recipeQuery}
      scaleFactor={exactScale(scaleFactor, ownServings)}
      segmentedCheckUncheck
      type="Shopping List"
    />
  );
}

const styles = StyleSheet.create({
  servings: {
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    height: 60,
    justifyContent: 'space-between',
    paddingLeft: 20,
    paddingRight: 26,
  },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 14 },
  scaled: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12 },
});
