import { lazySheet } from '../components/sheets/lazySheet';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import type { IngredientSheetProps } from './components/RecipeIngredientModalContainer';
import type { MatchedPurchase } from './recipeLine';

const RecipeIngredientModalContainer = lazySheet(
  'RecipeIngredientModalContainer',
  () => import('./components/RecipeIngredientModalContainer'),
);

/** Opens the sheet with all actions for one ingredient of a recipe. */
export const openIngredientSheet = (line: IngredientSheetProps) =>
  openSheet(<RecipeIngredientModalContainer {...line} />);

export function openProductOf({ product, ...purchase }: MatchedPurchase) {
  if (!product) return;
  const status = purchase.status ?? undefined;
  NavigationService.navigate('ProductContainer', { node: { ...purchase, status, product } });
}
