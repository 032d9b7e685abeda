import { useDispatch } from 'react-redux';
import {
  type DislikedIngredient,
  dislikedIngredientsFilterAdded,
  dislikedIngredientsFilterRemoved,
} from '../../core/actions/recipeFilterActions';
import { track } from '../../core/analytics/track';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useAllIngredients } from '../../products/catalog/useIngredients';
import { IngredientPicker } from '../components/IngredientPicker';

const OFTEN_DISLIKED = ['cilantro', 'olives', 'beets', 'mushrooms', 'eggplant'];
/** Lets the user choose ingredients that recipes must not contain. */
export default function SelectDislikedIngredientsContainer({
  route,
}: ScreenProps<'SelectDislikedIngredientsContainer'>) {
  const { dislikedIngredientsFilters, dislikedIngredientsIdByName } = useRecipeFilters({ route });
  const dispatch = useDispatch();
  const dislike = ({ id, name }: DislikedIngredient) => {
    dispatch(dislikedIngredientsFilterAdded([{ id, name }]));
    track('DISLIKED_INGREDIENT', { came_from: 'SelectDislikedIngredientsContainer' });
  };
  return (
    <IngredientPicker
      addedText="was added to disliked ingredients"
      catalog={useAllIngredients()}
      chosen={dislikedIngredientsFilters.map(name => dislikedIngredientsIdByName[name])}
      getTitle={() => 'SELECT DISLIKED INGREDIENTS'}
      onAdd={({ node }) => dislike(node)}
      onUndo={({ node }) => dispatch(dislikedIngredientsFilterRemoved([node.name]))}
      placeholder="Ingredient name"
      proposals={OFTEN_DISLIKED}
    />
  );
}
