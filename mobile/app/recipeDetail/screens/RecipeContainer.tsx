import { useIsFocused } from '@react-navigation/native';
import { useEffect, useId, useLayoutEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { useFullDefaultCart } from '../../carts/defaultCart';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { keepAwake } from '../../platform/screen/keepAwake';
import { useHouseholdCoreIngredients } from '../../products/catalog/useIngredients';
import type { Recipe } from '../../recipes/catalog/recipesCatalog';
import { RecipeNotFound } from '../../recipes/components/RecipeNotFound';
import { getImportedCollectionId } from '../../recipes/getImportedCollectionId';
import { importedRecipes } from '../../recipes/openImportedRecipes';
import {
  type RecipeScreen,
  type WithRecipeTransition,
  withRecipeNavigationAnimation,
} from '../../recipes/transitions/withRecipeNavigationAnimation';
import { withRecipeZoomNavigationAnimation } from '../../recipes/transitions/withRecipeZoomNavigationAnimation';
import { withRecipeZoomNavigationAnimationParent } from '../../recipes/transitions/withRecipeZoomNavigationAnimationParent';
import { useRecipeIngredientsRatio } from '../../recipes/useIngredientsRatio';
import { RecipeInnerContainer } from '../components/RecipeInnerContainer';
import { groupIngredients, NO_INGREDIENTS } from '../ingredientGroups';
import type { ShownRecipe } from '../recipeScreen';
import { useOpenedRecipe } from '../useOpenedRecipe';

/** Returns undefined groups until both the recipe and the household's food have loaded. */
function useIngredientGroups(recipe?: Recipe | null) {
  const defaultCart = useFullDefaultCart();
  // Keeps the household's food up to date. The client copies each answer into the Redux store, from
  // which it is read below.
  useHouseholdCoreIngredients();
  const held = useSelector(getHeldIngredients);
  const groups = useMemo(
    () => (recipe && held ? groupIngredients(recipe, defaultCart, held) : undefined),
    [recipe, defaultCart, held],
  );
  return { defaultCart, groups };
}

/** Reads what the pressed card doesn't know. Returns undefined until the recipe has loaded. */
function useFullRecipe(id: string) {
  const { recipe, isOwn, isMissing, tryAgain } = useOpenedRecipe(id);
  const { defaultCart, groups } = useIngredientGroups(recipe);
  return useMemo(
    () =>
      recipe === undefined && !tryAgain
        ? undefined
        : { recipe, isOwn, isMissing, tryAgain, defaultCart, groups },
    [recipe, isOwn, isMissing, tryAgain, defaultCart, groups],
  );
}
type FullRecipe = ReturnType<typeof useFullRecipe>;

/**
 * Reads the recipe after the screen's first frame, which shows what the pressed card has passed. As
 * a hook of the screen, it would delay that frame by a third.
 */
function RecipeReader({ id, onRead }: { id: string; onRead: (known: FullRecipe) => void }) {
  const known = useFullRecipe(id);
  useLayoutEffect(() => onRead(known), [known, onRead]);
  return null;
}

/** Returns the ratio of ingredients that the pressed card has shown. */
function useEstimatedRatio(opened: ShownRecipe) {
  const { availableIngredients } = useRecipeIngredientsRatio(opened);
  return opened.ingredientCount ? `${availableIngredients} / ${opened.ingredientCount}` : '';
}

/** After correcting an imported recipe, the user continues with the other imported ones. */
async function goOnWithImported({ goBack, replace }: RecipeScreen['navigation']) {
  const [imported] = importedRecipes(await getImportedCollectionId());
  if (imported) replace(...imported);
  else goBack();
}

/** Keeps the display on while the recipe is in front. In another tab, it stays open behind that. */
function StaysAwake() {
  const holder = useId();
  const isInFront = useIsFocused();
  useEffect(() => (isInFront ? keepAwake(holder) : undefined), [isInFront, holder]);
  return null;
}

function OpenedRecipe({
  navigation,
  route,
  goBack,
  onScroll,
}: RecipeScreen & WithRecipeTransition) {
  const { measures, cameFromEditContainer } = route.params;
  const opened: ShownRecipe = route.params.recipe;
  const [known, setKnown] = useState<FullRecipe>();
  const { recipe, groups } = known ?? {};
  const ingredientRatio = useEstimatedRatio(opened);
  const goOn = useOneAtATime(() => goOnWithImported(navigation));
  const leave = cameFromEditContainer ? goOn : goBack;

  return (
    <>
      {cameFromEditContainer && <CloseOnBack onBack={leave} />}
      {known?.isMissing || known?.tryAgain ? (
        <RecipeNotFound goBack={leave} tryAgain={known.tryAgain} />
      ) : (
        <RecipeInnerContainer
          defaultCart={known?.defaultCart}
          goBack={leave}
          groups={groups ?? { ...NO_INGREDIENTS, ingredientRatio }}
          isOwn={!!known?.isOwn}
          loading={!groups}
          measures={measures}
          onScroll={onScroll}
          recipe={recipe ?? opened}
        />
      )}
      <StaysAwake />
      <AfterFirstFrame>
        <RecipeReader id={opened.id} onRead={setKnown} />
      </AfterFirstFrame>
    </>
  );
}

const PlainRecipe = withRecipeNavigationAnimation(OpenedRecipe);
const ZoomedRecipe = withRecipeZoomNavigationAnimation(OpenedRecipe);

function RecipeContainer({ navigation, route }: ScreenProps<'RecipeContainer'>) {
  const Screen = route.params.measures?.zoomInTransition ? ZoomedRecipe : PlainRecipe;
  return <Screen navigation={navigation} route={route} />;
}

// The related recipes on this screen also open other recipes, so it needs the animation for lists
// as well.
export default withRecipeZoomNavigationAnimationParent(RecipeContainer);
