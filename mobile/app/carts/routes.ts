import type { HeldCart, ScreenTable } from '../core/navigation/routeParams';

type CartTransfer = { cart: HeldCart; proceedOnStoreConnectError?: boolean };

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    CartContainer: { cartId: string; storeImageLink?: string };
    EnterDeliveryAddressContainer: { cartId: string; deliveryAddress?: { id: string } };
    TargetWebViewContainer: CartTransfer;
    KrogerWebViewContainer: CartTransfer;
    WalmartWebViewContainer: CartTransfer;
    WalmartNativeContainer: CartTransfer;
    MeijerWebViewContainer: CartTransfer;
    FoodLionWebViewContainer: CartTransfer;
    HEBWebViewContainer: CartTransfer;
    AlbertsonsWebViewContainer: CartTransfer;
    ChangeCartLocationContainer: { cart: HeldCart };
    SwapProductContainer: {
      cartId: string;
      cart: HeldCart;
      item: { node: { id?: string; isMissing?: boolean } };
      slItem?: { id: string; name?: string | null };
      slItemName?: string;
      formattedQuantity?: string;
      searchQuery?: string;
    };
    SearchStoreProductsContainer: { cartId: string; storeId?: string; defaultStore?: boolean };
    CompareCartsContainer: undefined;
  }
}

export const cartScreens: ScreenTable = {};
