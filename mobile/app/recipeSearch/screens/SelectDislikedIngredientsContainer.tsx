import { useDispatch } from 'react-redux';
import {
  type DislikedIngredient,
  dislikedIngredientsFilterAdded,
} from '../../core/actions/recipeFilterActions';
import { track } from '../../core/analytics/track';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { send } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { knownUser } from '../../core/user/currentUser';
import {
  ADD_DISLIKED_INGREDIENTS_MUTATION,
  USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY,
} from '../../products/catalog/ingredientsCatalog';
import { useAllIngredients } from '../../products/catalog/useIngredients';
import { IngredientPicker } from '../components/IngredientPicker';

const OFTEN_DISLIKED = ['cilantro', 'olives', 'beets', 'mushrooms', 'eggplant'];
const REFUSED = 'Could not save disliked ingredients. Please, try again later.';

/** Saves the ingredient if the user's filters are remembered. Resolves to false if that fails. */
async function saveDisliked(id: string) {
  if (!knownUser()?.userSetting?.rememberDietsAllergens) return true;
  const answer = await send(ADD_DISLIKED_INGREDIENTS_MUTATION, { ingredientIds: [id] }, REFUSED);
  if (answer) refetchQuerySilent(USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY);
  return !!answer;
}

function useDislike() {
  const dispatch = useDispatch();
  return async ({ id, name }: DislikedIngredient) => {
    dispatch(dislikedIngredientsFilterAdded([{ id, name }]));
    if (await saveDisliked(id)) {
      track('DISLIKED_INGREDIENT', { came_from: 'SelectDislikedIngredientsContainer' });
    }
  };
}

/** Lets the user choose ingredients that recipes must not contain. */
export default function SelectDislikedIngredientsContainer({
  route,
}: ScreenProps<'SelectDislikedIngredientsContainer'>) {
  const { dislikedIngredientsFilters, dislikedIngredientsIdByName } = useRecipeFilters({ route });
  const dislike = useDislike();
  return (
    <IngredientPicker
      addedText="was added to disliked ingredients"
      catalog={useAllIngredients()}
      chosen={dislikedIngredientsFilters.map(name => dislikedIngredientsIdByName[name])}
      getTitle={() => 'SELECT DISLIKED INGREDIENTS'}
      onAdd={({ node }) => dislike(node)}
      placeholder="Ingredient name"
      proposals={OFTEN_DISLIKED}
    />
  );
}
