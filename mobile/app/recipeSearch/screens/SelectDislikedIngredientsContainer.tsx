import { useDispatch } from 'react-redux';
import {
  type DislikedIngredient,
  dislikedIngredientsFilterAdded,
} from '../../core/actions/recipeFilterActions';
import { track } from '../../core/analytics/track';
import { useRecipeFilters } from '../../core/filters/withRecipeFilters';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { knownUser } from '../../core/user/currentUser';
import {
  useAddDislikedIngredients,
  useAllIngredients,
} from '../../products/catalog/withIngredients';
import { IngredientPicker } from '../components/IngredientPicker';

const OFTEN_DISLIKED = ['cilantro', 'olives', 'beets', 'mushrooms', 'eggplant'];

function useDislike() {
  const dispatch = useDispatch();
  const { addDislikedIngredientsMutation } = useAddDislikedIngredients();

  const isSaved = async (id: string) => {
    if (!knownUser()?.userSetting?.rememberDietsAllergens) return true;
    const { data } = await addDislikedIngredientsMutation({ ingredientIds: [id] });
    return !!data?.addDislikedIngredients?.success;
  };

  return async ({ id, name }: DislikedIngredient) => {
    dispatch(dislikedIngredientsFilterAdded([{ id, name }]));
    try {
      if (await isSaved(id)) {
        track('DISLIKED_INGREDIENT', { came_from: 'SelectDislikedIngredientsContainer' });
      } else {
        ToastService.showToast('Could not save disliked ingredients. Please, try again later.');
      }
    } catch (error) {
      logError(error);
      ToastService.showNetworkErrorToast();
    }
  };
}

/** Lets the user choose ingredients that recipes must not contain. */
export default function SelectDislikedIngredientsContainer({
  route,
}: ScreenProps<'SelectDislikedIngredientsContainer'>) {
  const { dislikedIngredientsFilters, dislikedIngredientsIdByName } = useRecipeFilters({ route });
  const { allIngredients } = useAllIngredients();
  const dislike = useDislike();
  const ingredients = allIngredients?.edges.filter(({ node }) => node.isRecipeIngredient) ?? [];
  return (
    <IngredientPicker
      addedText="was added to disliked ingredients"
      chosen={dislikedIngredientsFilters.map(name => dislikedIngredientsIdByName[name])}
      getTitle={() => 'SELECT DISLIKED INGREDIENTS'}
      ingredients={ingredients}
      onAdd={({ node }) => dislike(node)}
      placeholder="Ingredient name"
      proposals={OFTEN_DISLIKED.flatMap(
        name => ingredients.find(({ node }) => node.name === name) ?? [],
      )}
    />
  );
}
