import { lazySheet } from '../components/sheets/lazySheet';
import type { RecipeRecord } from '../core/actions/recipeActions';
import { openSheet } from '../core/sheets';

const PromptConfirmRecipe = lazySheet(
  'PromptConfirmRecipe',
  () => import('./components/PromptConfirmRecipe'),
);

export const askWhetherCooked = (recipe: RecipeRecord) =>
  openSheet(<PromptConfirmRecipe recipe={recipe} />);
