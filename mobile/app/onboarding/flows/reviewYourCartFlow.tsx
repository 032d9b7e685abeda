import { call, delay, select } from 'typed-redux-saga';
import { CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { lazySheet } from '../../components/sheets/lazySheet';
import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { readOnce } from '../../core/data/read';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { completeOnce, getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { openSheet } from '../../core/sheets';
import { onEach } from '../../core/store/onEach';
import { isAnyModalOpen } from '../../core/store/slices/modal';

const CART_IS_DRAWN_MS = 1000;

const ReviewYourCartModal = lazySheet(
  'ReviewYourCartModal',
  () => import('../components/ReviewYourCartModal'),
);

async function readCart(cartId?: string) {
  return (await readOnce(CART_QUERY, { cartId: Number(cartId) })).shoppingCart;
}

/** When a user opens their first cart with products, asks them to check these and the branch. */
export function* reviewYourCartFlow() {
  yield* onEach<ScreenChange>(SCREEN_CHANGED, function* ({ payload }) {
    if (payload.screenName !== 'CartContainer') return;
    if (getCurrentOnboardingStatus().reviewYourCart) return;
    yield* delay(CART_IS_DRAWN_MS);
    const { cartId } = (payload.params ?? {}) as { cartId?: string };
    const shoppingCart = yield* call(readCart, cartId);
    if (!shoppingCart || shoppingCart.cartType === 'TARGET') return;
    if (!shoppingCart.shoppingcartitemSet.edges.some(({ node }) => node.inTheCart)) return;
    // If the user is doing something else by now, the next cart asks.
    const isBusy = yield* select(isAnyModalOpen);
    if (isBusy || currentScreenName() !== 'CartContainer') return;
    openSheet(<ReviewYourCartModal cartId={shoppingCart.id} />);
    yield* call(() => completeOnce('REVIEW_YOUR_CART'));
  });
}
