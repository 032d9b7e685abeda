import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { IngredientItem } from '../../components/lists/IngredientItem';
import { useUnsentChanges } from '../../core/data/unsent';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import { useRecommendedIngredients } from '../../shoppingList/catalog/useShoppingList';
import { LIST_CHANGE } from '../../shoppingList/changes/listChange';
import { addToListNow } from '../../shoppingList/listActions';
import {
  addRecommendedIngredient,
  getShoppingState,
  removeRecommendedIngredient,
} from '../../shoppingList/shoppingState';
import { useSteadyPlace } from '../useSteadyPlace';

const MOST_SHOWN = 6;

type Ingredient = { node: { id: string; name: string } };

/** Suggests ingredients that the household needs often. A press adds one to the list. */
export function RecommendedIngredientsContainer() {
  const dispatch = useDispatch();
  const { addedRecommendedIngredients } = useSelector(getShoppingState);
  const { data, loading } = useRecommendedIngredients();
  const beingAdded = useRef(new Set<string>());
  const unsentIds = useUnsentChanges(LIST_CHANGE).flatMap(made =>
    made.kind === 'add' && made.ingredientId ? made.ingredientId : [],
  );
  const { edge, room, hold } = useSteadyPlace();

  const add = async (ingredient: Ingredient) => {
    const { id, name } = ingredient.node;
    // The second half of a double tap would find the ingredient on the list already, and its
    // message would replace the "Undo".
    if (beingAdded.current.has(id)) return;
    beingAdded.current.add(id);
    hold();
    const added = await addToListNow(name, 'recommendedIngredients', id);
    beingAdded.current.delete(id);
    if (!added) return;
    ToastService.showToastWithAction(`${capitalize(name)} was added to your list`, 'Undo', () =>
      takeBack(ingredient, added.takeBack),
    );
    dispatch(addRecommendedIngredient(id));
  };

  const takeBack = async (ingredient: Ingredient, remove: () => Promise<boolean>) => {
    hold();
    if (!(await remove())) return;
    const { id, name } = ingredient.node;
    ToastService.showToastWithAction(`${capitalize(name)} was removed from your list`, 'Undo', () =>
      add(ingredient),
    );
    dispatch(removeRecommendedIngredient(id));
  };

  if (loading && !data) return <View />;
  const ingredients = (data?.recommendedShoppingListIngredients.edges ?? []).filter(
    ({ node }) => !addedRecommendedIngredients[node.id] && !unsentIds.includes(node.id),
  );
  return (
    <>
      <View collapsable={false} ref={edge} />
      <ScrollView keyboardShouldPersistTaps="always" style={[styles.block, { marginTop: room }]}>
        <Text accessibilityRole="header" style={styles.title}>
          RECOMMENDED
        </Text>
        {ingredients.slice(0, MOST_SHOWN).map(ingredient => (
          <IngredientItem item={ingredient} key={ingredient.node.id} onAdd={add} />
        ))}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: 5, paddingTop: 14 },
  title: { ...TEXTS.group, letterSpacing: 0.4, paddingBottom: 6, paddingHorizontal: 15 },
});
