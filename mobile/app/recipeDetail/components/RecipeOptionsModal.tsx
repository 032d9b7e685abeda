import { OptionsModal } from '../../components/common/OptionsModal';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { useSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { WARNING_RED } from '../../core/theme/colors';
import { useUser } from '../../core/user/useUser';
import { isWebAddress } from '../../core/utils/webAddress';
import { type Addition, onAddToPlan, onAddToShoppingList } from '../../recipes/addRecipeTo';
import { ConfirmDeleteRecipeModal } from '../../recipes/components/ConfirmDeleteRecipeModal';
import { exactScale } from '../../recipes/exactScale';
import { onAddToCollections } from '../../recipes/onAddToCollections';
import { printRecipe } from '../../recipes/printRecipe';
import { drawRecipeCodes } from '../../recipes/recipeCodes';
import { getRecipeState } from '../../recipes/recipeState';
import { recordCooking } from '../../recipes/recordCooking';
import type { ShownRecipe } from '../recipeScreen';

type Props = Pick<Addition, 'scaledRecipeServings' | 'location'> & {
  recipe: ShownRecipe;
  /** Shows only the places to which the recipe can be added. */
  addTo?: boolean;
  navToRecipeWebview?: () => void;
  onShare?: () => void;
  onRemix?: () => void;
  onDeleteImport?: () => void;
};

/** Prints the recipe for the number of servings that its screen shows. */
async function print(recipe: ShownRecipe) {
  const scaleFactor = getRecipeState(appStore.getState()).scaledRecipeServings[recipe.id] || 1;
  track('PRINT_RECIPE', { recipe_id: recipe.id });
  const page = { ...recipe, recipeingredientSet: recipe.recipeingredientSet ?? { edges: [] } };
  let codes = {};
  try {
    if (recipe.dynamicLink) codes = drawRecipeCodes(recipe.dynamicLink);
  } catch (error) {
    logError(error);
  }
  await printRecipe({
    recipe: page,
    scaleFactor: exactScale(scaleFactor, recipe.servings),
    ...codes,
  });
}

/** Users can delete their own recipes. A copy without an author belongs to the user. */
function canDelete({ publishedBy, copiedFrom }: ShownRecipe, userId?: string) {
  return publishedBy ? publishedBy.id === userId : !!copiedFrom;
}

/** The menu for a recipe, or the places to which it can be added. */
export function RecipeOptionsModal({
  recipe,
  addTo,
  location = 'detail_screen_header',
  scaledRecipeServings,
  ...screen
}: Props) {
  const { closeSheet, openSheet } = useSheet();
  const userId = useUser()?.id;
  const addition = { recipe, scaledRecipeServings, location };

  const closing = (act?: () => void) => () => {
    closeSheet();
    act?.();
  };

  // These open their own sheets, which replace this one, so it must not be closed here.
  const shoppingList = {
    icon: require('../../../assets/icons/shop.png'),
    iconStyle: { height: 30, width: 30 },
    func: () => onAddToShoppingList(addition),
  };
  const collection = {
    icon: require('../../../assets/icons/recipe/label.png'),
    func: () => onAddToCollections(addition),
  };
  const plan = {
    icon: require('../../../assets/icons/tabBar/plan.png'),
    iconStyle: { height: 21, width: 21 },
    func: () => onAddToPlan(addition),
  };

  if (addTo) {
    return (
      <OptionsModal
        name="RecipeOptionsModal"
        options={[
          { title: 'Shopping List', ...shoppingList },
          { title: 'Collection', ...collection },
          { title: 'Meal Plan', ...plan },
        ]}
        title="Add Recipe To"
      />
    );
  }

  const isOwn = canDelete(recipe, userId);
  const remix = () => {
    track('REMIX_RECIPE', { recipe_id: recipe.id, location: 'RecipeOptionsModal' });
    screen.onRemix?.();
  };
  const report = () =>
    NavigationService.navigate('ReportContainer', { type: REPORT_TYPE.RECIPE, id: recipe.id });
  return (
    <OptionsModal
      name="RecipeOptionsModal"
      options={[
        {
          title: 'Record cooked recipe',
          icon: require('../../../assets/icons/fire-white.png'),
          func: () => recordCooking(recipe),
        },
        { title: 'Add to shopping list', ...shoppingList },
        { title: 'Add to meal plan', ...plan },
        { title: 'Save to collection', ...collection },
        {
          title: 'Remix and edit',
          icon: require('../../../assets/icons/recipe/remix-recipe.png'),
          func: remix,
        },
        {
          title: 'Share',
          icon: require('../../../assets/icons/recipe/share.png'),
          func: closing(screen.onShare),
        },
        {
          title: 'Print',
          icon: require('../../../assets/icons/shoppingList/printer.png'),
          func: closing(() => print(recipe)),
        },
        isWebAddress(recipe.sourceUrl) && {
          title: 'View on source website',
          icon: require('../../../assets/icons/safari.png'),
          func: closing(screen.navToRecipeWebview),
        },
        {
          title: 'Report a problem',
          icon: require('../../../assets/icons/report.png'),
          func: closing(report),
        },
        !isOwn &&
          !!recipe.recipeImportId && {
            title: 'Delete',
            warn: true,
            func: closing(screen.onDeleteImport),
          },
        isOwn && {
          title: 'Delete',
          warn: true,
          icon: require('../../../assets/icons/productOptions/trash.png'),
          iconStyle: { tintColor: WARNING_RED },
          func: () => openSheet(<ConfirmDeleteRecipeModal recipe={recipe} />),
        },
      ]}
    />
  );
}
RecipeOptionsModal.displayName = 'RecipeOptionsModal';
