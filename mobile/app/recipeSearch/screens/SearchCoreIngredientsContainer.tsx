import type { ScreenProps } from '../../core/navigation/routeParams';
import { useAllIngredientsWithCategory } from '../../products/catalog/useIngredients';
import { IngredientPicker } from '../components/IngredientPicker';

type Counted = { node: { recipeIngredientCount?: number | null } };

const byUse = (one: Counted, other: Counted) =>
  (other.node.recipeIngredientCount ?? 0) - (one.node.recipeIngredientCount ?? 0);

function getTitle(text: string, count: number) {
  if (!text) return '';
  return count > 0 ? 'RESULTS' : 'NO RESULTS';
}

/**
 * Lets the user search and choose ingredients, and passes each one to the screen that opened this
 * one.
 */
export default function SearchCoreIngredientsContainer({
  route,
}: ScreenProps<'SearchCoreIngredientsContainer'>) {
  return (
    <IngredientPicker
      addedText="was added to your filters"
      catalog={useAllIngredientsWithCategory()}
      compare={byUse}
      getTitle={getTitle}
      onAdd={ingredient => route.params?.onSelectIngredient?.(ingredient)}
      onUndo={ingredient => route.params?.onUndo?.(ingredient)}
      placeholder="Search for ingredient"
      ticksAdded
    />
  );
}
