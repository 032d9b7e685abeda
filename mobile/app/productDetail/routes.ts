import type { HeldProduct, ScreenTable } from '../core/navigation/routeParams';
import type { PurchaseRecord } from '../products/purchaseRecord';

/** The opening screen passes a purchase, a cart item, or only the product. */
type ProductHolder = { id?: string; status?: PurchaseRecord['status']; product: HeldProduct };

/** The product's data for the form that edits them. */
type EditableProduct = HeldProduct & {
  productName: string;
  weight?: number | null;
  quantityInGramsOrMl?: number | null;
  defaultUnit?: { name: string; unitType?: 'MASS' | 'VOLUME' | null } | null;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ProductContainer: {
      node: ProductHolder;
      onSwapProduct?: () => Promise<boolean>;
      notCandidate?: boolean;
    };
    SimpleCategoryProductsListContainer: { title?: string; subcategories?: string[] } | undefined;
    CreateProductContainer:
      | {
          product?: EditableProduct;
          createFlow?: boolean;
          barcodeScanUpc?: string;
          createPurchase?: boolean;
          pantryCategoryId?: string;
          createSlItem?: boolean;
          onCreate?: () => void;
          onCreateProductMetaStepFinished?: (product: HeldProduct) => void;
        }
      | undefined;
    CreateProductUploadImagesContainer: {
      node: ProductHolder;
      product?: HeldProduct;
      createFlow?: boolean;
      skipClassifyStep?: boolean;
      onCreate?: () => void;
      onUpload?: () => void;
      onBack?: () => void;
    };
    CreateProductUploadNutritionImageContainer: {
      node: ProductHolder;
      createFlow?: boolean;
      onBack?: () => void;
    };
    CreateProductClassifyContainer: {
      node: ProductHolder;
      cameFromPantry?: boolean;
      refetch?: () => Promise<unknown>;
    };
  }
}

export const productScreens = {
  ProductContainer: () => import('./screens/ProductContainer'),
  SimpleCategoryProductsListContainer: () =>
    import('./screens/SimpleCategoryProductsListContainer'),
  CreateProductContainer: () => import('../productCreation/screens/CreateProductContainer'),
  CreateProductUploadImagesContainer: () =>
    import('../productCreation/screens/CreateProductUploadImagesContainer'),
  CreateProductUploadNutritionImageContainer: () =>
    import('../productCreation/screens/CreateProductUploadNutritionImageContainer'),
  CreateProductClassifyContainer: () =>
    import('../productCreation/screens/CreateProductClassifyContainer'),
} satisfies ScreenTable;
