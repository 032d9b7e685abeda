import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { onOpenEditModal } from '../../planEditing/onOpenEditModal';
import { useAvailablePlanItems } from '../../plans/catalog/useAvailablePlanItems';
import { PlanSelectedItemsBar } from '../../plans/components/PlanSelectedItemsBar';
import { TabRecipesSearchContainer } from '../../recipeSearch/components/TabRecipesSearchContainer';
import { useOpenRecipe } from '../../recipeSearch/useOpenRecipe';
import type { OpenedRecipe } from '../../recipes/components/useRecipeCard';
import { RECIPE_LIST_TABS } from '../../recipes/tabSets';

/** Searches all recipes for a plan. */
export default function PlanRecipesSearchContainer({
  navigation,
  route,
}: ScreenProps<'PlanRecipesSearchContainer'>) {
  const { currentTab = RECIPE_LIST_TABS.ALL } = route.params ?? {};
  const { addedRecipeIds } = useAvailablePlanItems();
  const openRecipe = useOpenRecipe('PlanRecipesSearchContainer');
  const openPlannedOrRecipe = (opened: OpenedRecipe) => {
    const item = addedRecipeIds[opened.recipe.id];
    if (item) onOpenEditModal({ item });
    else openRecipe(opened);
  };
  return (
    <View style={styles.screen}>
      <TabRecipesSearchContainer
        {...route.params}
        addToPlan
        filterReducerName="planRecipeFilter"
        navToRecipeDetail={openPlannedOrRecipe}
        searchType="PLAN"
      />
      <PlanSelectedItemsBar
        kind="recipe"
        // Every other tab is a second screen on top of the first tab, so two screens must close.
        onDone={() => navigation.pop(currentTab === RECIPE_LIST_TABS.ALL ? 1 : 2)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
