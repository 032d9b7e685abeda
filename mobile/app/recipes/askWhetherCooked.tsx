import { loadSheetLater } from '../components/common/loadSheetLater';
import { openOptionsModal } from '../core/actions/modalActions';
import type { RecipeRecord } from '../core/actions/recipeActions';
import type { PromptConfirmRecipeProps } from './components/PromptConfirmRecipe';

const PromptConfirmRecipe = loadSheetLater<PromptConfirmRecipeProps>(
  'PromptConfirmRecipe',
  async () => (await import('./components/PromptConfirmRecipe')).PromptConfirmRecipe,
);

export const askWhetherCooked = (recipe: RecipeRecord) =>
  openOptionsModal({ content: <PromptConfirmRecipe recipe={recipe} /> });
