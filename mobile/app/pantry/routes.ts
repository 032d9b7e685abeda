import type { ScreenTable } from '../core/navigation/routeParams';

type PantryCategory = {
  id: string;
  name: string;
  isDefault: boolean;
  isActive: boolean;
  position: number | null;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PurchaseSearchContainer: { skipIntroModal?: boolean } | undefined;
    PurchaseCategoryContainer: { category: { node: PantryCategory } };
    PurchaseHistorySearchContainer: undefined;
    AddNewProductsContainer: { searchTerm?: string; pantryCategoryId?: string } | undefined;
    CategoryProductsContainer:
      | {
          category?: string;
          /** The pantry category into which the user puts the products. */
          pantryCategoryId?: string;
          resetSearch?: () => void;
        }
      | undefined;
  }
}

export const pantryScreens = {
  PurchaseSearchContainer: () => import('./screens/PurchaseSearchContainer'),
  PurchaseCategoryContainer: () => import('./screens/PurchaseCategoryContainer'),
  PurchaseHistorySearchContainer: () => import('./screens/PurchaseHistorySearchContainer'),
  AddNewProductsContainer: () => import('./screens/AddNewProductsContainer'),
  CategoryProductsContainer: () => import('./screens/CategoryProductsContainer'),
} satisfies ScreenTable;
