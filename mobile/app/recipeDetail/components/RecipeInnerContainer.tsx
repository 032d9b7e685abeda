import { useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useSelector } from 'react-redux';
import { Responsive } from '../../components/hooks/Responsive';
import { track } from '../../core/analytics/track';
import { withTrackingFunc } from '../../core/analytics/withTrackingFunc';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { getRecipeImages, largePicture } from '../../core/utils/images';
import { isWebAddress } from '../../core/utils/webAddress';
import { getRecipeState } from '../../recipes/recipeState';
import { exactScale } from '../../recipes/scale';
import type { RecipeDetailTab } from '../../recipes/tabSets';
import type { CheckedSteps, RecipeIngredients, ShownRecipe } from '../recipeScreen';
import { useRecipeActions } from '../useRecipeActions';
import { useRecipeTabs } from '../useRecipeTabs';
import { useRelatedRecipes } from '../useRelatedRecipes';
import { RecipeDetail } from './RecipeDetail';
import { RecipeDetailWide } from './RecipeDetailWide';
import { ScaledServings } from './ScaledServings';

type Props = Omit<RecipeIngredients, 'scaleFactor'> & {
  loading: boolean;
  isOwn: boolean;
  measures?: RecipeCardMeasures;
  goBack: () => void;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
};

const isOnlyOnWebsite = ({ directionCount, showNativeDirections, sourceUrl }: ShownRecipe) =>
  !directionCount && !showNativeDirections && isWebAddress(sourceUrl);

const withView = withTrackingFunc<Props>(({ recipe }) =>
  track('VIEW_ITEM', { search_term: '', type: 'recipe', item_id: recipe.id }),
);

/** Holds the user's choices on the recipe screen, which the narrow and the wide layout share. */
export const RecipeInnerContainer = withView(function RecipeInnerContainer({
  recipe,
  groups,
  defaultCart,
  ...screen
}: Props) {
  const scaleFactor = useSelector(getRecipeState).scaledRecipeServings[recipe.id] || 1;
  const tabs = useRecipeTabs();
  // Kept here, because rotating the phone replaces the layout.
  const [checkedSteps, checkUncheckStep] = useState<CheckedSteps>({});
  const actions = useRecipeActions(recipe);
  const related = useRelatedRecipes(recipe.id);

  const openTab = (tab: RecipeDetailTab) => {
    if (tab === 'DIRECTIONS' && isOnlyOnWebsite(recipe)) actions.openSource();
    else tabs.open(tab);
  };

  const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    tabs.onScroll(event);
    related.onScroll(event);
    screen.onScroll?.(event);
  };

  return (
    <Responsive
      {...screen}
      actions={actions}
      checkedSteps={checkedSteps}
      checkUncheckStep={checkUncheckStep}
      imageUrls={getRecipeImages(recipe).flatMap(({ node }) =>
        node.sourceUrl ? largePicture(node.sourceUrl) : [],
      )}
      ingredients={{
        recipe,
        groups,
        defaultCart,
        scaleFactor: exactScale(scaleFactor, recipe.servings),
      }}
      onScroll={onScroll}
      openTab={openTab}
      recipe={recipe}
      related={related}
      Short={RecipeDetail}
      servings={<ScaledServings factor={scaleFactor} recipe={recipe} />}
      tabs={tabs}
      Wide={RecipeDetailWide}
    />
  );
});
