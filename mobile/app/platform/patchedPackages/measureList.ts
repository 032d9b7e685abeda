import { measureFirstChildLayout as measureDrawn } from '@shopify/flash-list/dist/recyclerview/utils/measureLayout';

export {
  areDimensionsNotEqual,
  measureItemLayout,
  measureParentSize,
} from '@shopify/flash-list/dist/recyclerview/utils/measureLayout';

/**
 * Replaces how FlashList measures itself in browsers. A screen behind a sheet is drawn a little
 * smaller, and a list that rendered at that moment stayed narrower than its screen. This can go
 * when FlashList measures without what is done to its screen.
 */
export function measureFirstChildLayout(rows: HTMLElement, list: HTMLElement) {
  const { width, height, ...place } = measureDrawn(rows as never, list as never);
  const scale = list.getBoundingClientRect().width / list.offsetWidth || 1;
  return { ...place, width: width / scale, height: height / scale };
}
