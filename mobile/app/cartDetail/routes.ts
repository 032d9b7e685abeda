import type { ScreenTable } from '../core/navigation/routeParams';
import type { DeliveryAddress } from './useDeliveryForm';

type CartTransfer = {
  cartId: string;
  /** The user has just signed in at the retailer, and must not be asked to do it again. */
  proceedOnStoreConnectError?: boolean;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    CartContainer: { cartId: string; storeImageLink?: string };
    EnterDeliveryAddressContainer: { cartId: string; deliveryAddress?: DeliveryAddress };
    TargetWebViewContainer: CartTransfer;
    KrogerWebViewContainer: CartTransfer;
    WalmartWebViewContainer: CartTransfer;
    WalmartNativeContainer: CartTransfer;
    MeijerWebViewContainer: CartTransfer;
    FoodLionWebViewContainer: CartTransfer;
    HEBWebViewContainer: CartTransfer;
    AlbertsonsWebViewContainer: CartTransfer;
    ChangeCartLocationContainer: { cartId: string };
    SwapProductContainer: {
      cartId: string;
      /**
       * The list items for which another product is searched. The cart may have none for them yet.
       */
      slItemIds: readonly string[];
    };
    SearchStoreProductsContainer: {
      cartId: string;
      storeId?: string;
      defaultStore?: boolean;
      searchQuery?: string;
    };
    CompareCartsContainer: undefined;
  }
}

export const cartScreens = {
  AlbertsonsWebViewContainer: () => import('./screens/AlbertsonsWebViewContainer'),
  CartContainer: () => import('./screens/CartContainer'),
  ChangeCartLocationContainer: () => import('./screens/ChangeCartLocationContainer'),
  CompareCartsContainer: () => import('./screens/CompareCartsContainer'),
  EnterDeliveryAddressContainer: () => import('./screens/EnterDeliveryAddressContainer'),
  FoodLionWebViewContainer: () => import('./screens/FoodLionWebViewContainer'),
  HEBWebViewContainer: () => import('./screens/HEBWebViewContainer'),
  KrogerWebViewContainer: () => import('./screens/KrogerWebViewContainer'),
  MeijerWebViewContainer: () => import('./screens/MeijerWebViewContainer'),
  SearchStoreProductsContainer: () => import('./screens/SearchStoreProductsContainer'),
  SwapProductContainer: () => import('./screens/SwapProductContainer'),
  TargetWebViewContainer: () => import('./screens/TargetWebViewContainer'),
  WalmartNativeContainer: () => import('./screens/WalmartNativeContainer'),
  WalmartWebViewContainer: () => import('./screens/WalmartWebViewContainer'),
} satisfies ScreenTable;
