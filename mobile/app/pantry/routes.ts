import type { ScreenTable } from '../core/navigation/routeParams';

export const pantryScreens: ScreenTable = {
  PurchaseSearchContainer: () => require('./screens/PurchaseSearchContainer').default,
  AddNewProductsContainer: () => require('./screens/AddNewProductsContainer').default,
  CategoryProductsContainer: () => require('./screens/CategoryProductsContainer').default,
  PurchaseCategoryContainer: () => require('./screens/PurchaseCategoryContainer').default,
  PurchaseHistorySearchContainer: () => require('./screens/PurchaseHistorySearchContainer').default,
};
