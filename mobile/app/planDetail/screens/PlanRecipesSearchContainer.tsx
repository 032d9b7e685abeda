import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TabRecipesSearchContainer } from '../../recipeSearch/components/TabRecipesSearchContainer';
import { PlanSelectedItemsBar } from '../components/PlanSelectedItemsBar';

/** The search of all recipes, to find some for a plan. */
export default function PlanRecipesSearchContainer({
  route,
}: ScreenProps<'PlanRecipesSearchContainer'>) {
  return (
    <View style={styles.screen}>
      <TabRecipesSearchContainer
        {...route.params}
        addToPlan
        filterReducerName="planRecipeFilter"
        searchType="PLAN"
      />
      <PlanSelectedItemsBar kind="recipe" />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
