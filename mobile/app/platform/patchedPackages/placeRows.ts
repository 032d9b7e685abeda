import { RVLinearLayoutManagerImpl as LayoutManager } from '@shopify/flash-list/dist/recyclerview/layout-managers/LinearLayoutManager';

/**
 * Replaces how FlashList places rows. When a list opens further down, FlashList estimates the
 * heights of the rows above anew, but doesn't move those that follow: today's dishes appeared half
 * a screen below their heading. This can go when FlashList moves them, too.
 */
export class RVLinearLayoutManagerImpl extends LayoutManager {
  override recomputeLayouts(first: number, last: number) {
    super.recomputeLayouts(first, first === 0 ? this.layouts.length - 1 : last);
  }
}
