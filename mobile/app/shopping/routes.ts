import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ShoppingListContainer: undefined;
    SearchNewItemsContainer: undefined;
  }
}

export const shoppingScreens = {
  ShoppingListContainer: () => import('./screens/ShoppingListContainer'),
  SearchNewItemsContainer: () => import('./screens/SearchNewItemsContainer'),
} satisfies ScreenTable;
