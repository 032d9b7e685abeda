import type { ScreenTable } from '../core/navigation/routeParams';

export const productScreens: ScreenTable = {
  ProductContainer: () => require('./screens/ProductContainer').default,
  SimpleCategoryProductsListContainer: () =>
    require('./screens/SimpleCategoryProductsListContainer').default,
  CreateProductContainer: () => require('./screens/CreateProductContainer').default,
  CreateProductUploadImagesContainer: () =>
    require('./screens/CreateProductUploadImagesContainer').default,
  CreateProductUploadNutritionImageContainer: () =>
    require('./screens/CreateProductUploadNutritionImageContainer').default,
  CreateProductClassifyContainer: () => require('./screens/CreateProductClassifyContainer').default,
};
