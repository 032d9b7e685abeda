import { loadLater } from '../components/common/loadLater';
import type { ScreenTable } from '../core/navigation/routeParams';

const CreateProductUploadImagesContainer = loadLater(
  () => import('./screens/CreateProductUploadImagesContainer'),
);

export const productScreens: ScreenTable = {
  ProductContainer: () => require('./screens/ProductContainer').default,
  SimpleCategoryProductsListContainer: () =>
    require('./screens/SimpleCategoryProductsListContainer').default,
  CreateProductContainer: () => require('./screens/CreateProductContainer').default,
  CreateProductUploadImagesContainer: () => CreateProductUploadImagesContainer,
  CreateProductUploadNutritionImageContainer: () =>
    require('./screens/CreateProductUploadNutritionImageContainer').default,
  CreateProductClassifyContainer: () => require('./screens/CreateProductClassifyContainer').default,
};
