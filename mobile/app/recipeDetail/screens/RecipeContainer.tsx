import { useEffect, useEffectEvent, useId, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useDefaultCart } from '../../carts/defaultCart';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { useHouseholdCoreIngredients } from '../../pantry/catalog/withIngredients';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { keepAwake } from '../../platform/keepAwake';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { useRecipeIngredientsRatio } from '../../recipes/components/withRecipeIngredientsRatio';
import { RecipeInnerContainer } from '../components/RecipeInnerContainer';
import { groupIngredients, NO_INGREDIENTS } from '../ingredientGroups';
import type { ShownRecipe } from '../recipeScreen';
import {
  type RecipeScreen,
  type WithRecipeTransition,
  withRecipeNavigationAnimation,
} from '../transitions/withRecipeNavigationAnimation';
import { withRecipeZoomNavigationAnimation } from '../transitions/withRecipeZoomNavigationAnimation';
import { withRecipeZoomNavigationAnimationParent } from '../transitions/withRecipeZoomNavigationAnimationParent';

/** A recipe that was known already is read once more: others rate it and write to it. */
function useFreshRecipe(id: string) {
  const query = useRecipe(id);
  const refresh = useEffectEvent(() => {
    if (query.recipe) query.refetch().catch(logError);
  });
  useEffect(() => refresh(), []);

  const hasFailed = !query.recipe && !!query.error;
  useEffect(() => {
    if (hasFailed) ToastService.showNetworkErrorToast();
  }, [hasFailed]);
  return query;
}

function Recipe({ route, goBack, onScroll }: RecipeScreen & WithRecipeTransition) {
  const { measures } = route.params;
  const opened: ShownRecipe = route.params.recipe;
  const { recipe } = useFreshRecipe(opened.id);
  const { defaultCart } = useDefaultCart();
  // Follows the household's pantry; the client hands each answer on to the store.
  useHouseholdCoreIngredients();
  const held = useSelector(getHeldIngredients);
  const groups = useMemo(
    () => (recipe && held ? groupIngredients(recipe, defaultCart, held) : undefined),
    [recipe, defaultCart, held],
  );

  // Until all of it has come, the opening card's figures tell as much.
  const { availableIngredients } = useRecipeIngredientsRatio(opened);
  const estimate = opened.ingredientCount
    ? `${availableIngredients} / ${opened.ingredientCount}`
    : '';

  const holder = useId();
  useEffect(() => keepAwake(holder), [holder]);

  return (
    <RecipeInnerContainer
      defaultCart={defaultCart}
      goBack={goBack}
      groups={groups ?? { ...NO_INGREDIENTS, ingredientRatio: estimate }}
      loading={!groups}
      measures={measures}
      onScroll={onScroll}
      recipe={recipe ?? opened}
    />
  );
}

const PlainRecipe = withRecipeNavigationAnimation(Recipe);
const ZoomedRecipe = withRecipeZoomNavigationAnimation(Recipe);

function RecipeContainer({ navigation, route }: ScreenProps<'RecipeContainer'>) {
  const Screen = route.params.measures?.zoomInTransition ? ZoomedRecipe : PlainRecipe;
  return <Screen navigation={navigation} route={route} />;
}

// The recipe screen itself contains a list whose cards open recipes: the related ones.
export default withRecipeZoomNavigationAnimationParent(RecipeContainer);
