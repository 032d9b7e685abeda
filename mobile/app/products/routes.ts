import type { ScreenTable } from '../core/navigation/routeParams';

export const productScreens: ScreenTable = {
  ProductContainer: () => require('./screens/ProductContainer').default,
  SimpleCategoryProductsListContainer: () =>
    require('./screens/SimpleCategoryProductsListContainer').default,
};
