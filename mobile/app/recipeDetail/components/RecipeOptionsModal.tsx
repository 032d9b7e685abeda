import { useSelector } from 'react-redux';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { useUser } from '../../core/user/useUser';
import { isWebAddress } from '../../core/utils/webAddress';
import { ConfirmDeleteRecipeModal } from '../../recipes/components/ConfirmDeleteRecipeModal';
import { getRecipeState } from '../../recipes/recipeState';
import { recordCooking } from '../../recipes/recordCooking';
import { printRecipe } from '../printRecipe';
import type { ShownRecipe } from '../recipeScreen';
import { waysToAdd } from './AddRecipeToModal';

type Props = {
  recipe: ShownRecipe;
  navToRecipeWebview?: () => void;
  onShare?: () => void;
  onRemix?: () => void;
  onDeleteImport?: () => void;
};

/** Users can delete their own recipes. A copy without an author belongs to the user. */
function canDelete({ publishedBy, copiedFrom }: ShownRecipe, userId?: string) {
  return publishedBy ? publishedBy.id === userId : !!copiedFrom;
}

/** The menu for a recipe. */
export function RecipeOptionsModal({ recipe, ...screen }: Props) {
  const { closeSheet, openSheet } = useSheet();
  const isOwn = canDelete(recipe, useUser()?.id);
  const { scaledRecipeServings } = useSelector(getRecipeState);
  const add = waysToAdd({ recipe, scaledRecipeServings, location: 'detail_screen_header' });

  const closing = (act?: () => void) => () => {
    closeSheet();
    act?.();
  };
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
        { title: 'Add to shopping list', ...add.shoppingList },
        { title: 'Add to meal plan', ...add.plan },
        { title: 'Save to collection', ...add.collection },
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
          func: closing(() => printRecipe(recipe)),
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
