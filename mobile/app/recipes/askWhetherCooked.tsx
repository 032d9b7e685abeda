import { loadSheetLater } from '../components/common/loadSheetLater';
import { openOptionsModal } from '../core/actions/modalActions';
import type { PromptConfirmRecipeProps } from './components/PromptConfirmRecipe';
import type { RecipeRecord } from '../core/actions/recipeActions';

const PromptConfirmRecipe = loadSheetLater<PromptConfirmRecipeProps>(
  'PromptConfirmRecipe',
  async () => (await import('./components/PromptConfirmRecipe')).PromptConfirmRecipe,
);

export const askWhetherCooked = (recipe: RecipeRecord) =>
  openOptionsModal({ content: <PromptConfirmRecipe recipe={recipe} /> });
