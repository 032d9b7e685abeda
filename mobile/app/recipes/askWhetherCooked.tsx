import { lazySheet } from '../components/sheets/lazySheet';
import type { RecipeRecord } from '../core/actions/recipeActions';
import { openSheet } from '../core/sheets';
import type { PromptConfirmRecipeProps } from './components/PromptConfirmRecipe';

const PromptConfirmRecipe = lazySheet<PromptConfirmRecipeProps>(
  'PromptConfirmRecipe',
  async () => (await import('./components/PromptConfirmRecipe')).PromptConfirmRecipe,
);

export const askWhetherCooked = (recipe: RecipeRecord) =>
  openSheet(<PromptConfirmRecipe recipe={recipe} />);
