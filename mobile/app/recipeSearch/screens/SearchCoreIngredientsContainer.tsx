import { Loading } from '../../components/common/Loading';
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

/** Lets the user search and choose ingredients, and passes each one to `onSelectIngredient`. */
export default function SearchCoreIngredientsContainer({
  route,
}: ScreenProps<'SearchCoreIngredientsContainer'>) {
  const { allIngredients, loading } = useAllIngredientsWithCategory();
  if (!allIngredients && loading) return <Loading />;
  return (
    <IngredientPicker
      addedText="was added to your filters"
      compare={byUse}
      getTitle={getTitle}
      ingredients={allIngredients?.edges.filter(({ node }) => node.isRecipeIngredient) ?? []}
      onAdd={ingredient => route.params?.onSelectIngredient?.(ingredient)}
      placeholder="Search for ingredient"
    />
  );
}
