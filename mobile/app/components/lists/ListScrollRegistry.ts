import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** The methods with which a list view or a scroll view can be scrolled. */
type ScrollableList = {
  scrollToOffset?: (options: { offset: number; animated?: boolean }) => void;
  scrollTo?: (options: { x: number; y: number; animated?: boolean }) => void;
};

type ScrollEvent = Pick<NativeSyntheticEvent<NativeScrollEvent>, 'nativeEvent'>;

/** Stores the main list of a tab and its scroll position. */
const listOfTab = () => {
  let list: ScrollableList | null = null;
  let yOffset = 0;

  const scrollTo = (offset: number, animated = false) => {
    if (list?.scrollToOffset) list.scrollToOffset({ offset, animated });
    else list?.scrollTo?.({ x: 0, y: offset, animated });
    // Its event comes later.
    if (list && !animated) yOffset = offset;
  };

  return {
    setRef: (mounted: ScrollableList | null) => {
      list = mounted;
      yOffset = 0;
    },
    setYOffset: ({ nativeEvent }: ScrollEvent) => {
      if (list) yOffset = nativeEvent.contentOffset.y;
    },
    getYOffset: () => yOffset,
    scrollTo,
    scrollToTop: () => scrollTo(0, true),
  };
};

const recipes = listOfTab();
const purchases = listOfTab();
const shop = listOfTab();
const plan = listOfTab();
const profile = listOfTab();

export const setRecipesListRef = recipes.setRef;
export const setRecipesListYOffset = recipes.setYOffset;
export const getRecipesListYOffset = recipes.getYOffset;
export const scrollRecipesListToTop = recipes.scrollToTop;

export const setPurchasesListRef = purchases.setRef;
export const setPurchasesListYOffset = purchases.setYOffset;
export const getPurchasesListYOffset = purchases.getYOffset;
export const scrollPurchasesListTo = purchases.scrollTo;
export const scrollPurcahsesListToTop = purchases.scrollToTop;

export const setShopListRef = shop.setRef;
export const setShopListYOffset = shop.setYOffset;
export const getShopListYOffset = shop.getYOffset;
export const scrollShopListTo = shop.scrollTo;
export const scrollShopListToTop = shop.scrollToTop;

export const setPlanListRef = plan.setRef;
export const setPlanListYOffset = plan.setYOffset;
export const getPlanListYOffset = plan.getYOffset;
export const scrollPlanListToTop = plan.scrollToTop;

export const setProfileListRef = profile.setRef;
export const setProfileListYOffset = profile.setYOffset;
export const getProfileListYOffset = profile.getYOffset;
export const scrollProfileListToTop = profile.scrollToTop;
