import { RVLinearLayoutManagerImpl as LayoutManager } from '@shopify/flash-list/dist/recyclerview/layout-managers/LinearLayoutManager';

/**
 * Replaces where FlashList places rows. For a list that begins further down, it estimates the heights above once more,
 * and left all that follows where it was: today's dishes appeared half a screen below their heading. This can go when
 * FlashList moves them, too.
 */
export class RVLinearLayoutManagerImpl extends LayoutManager {
  override recomputeLayouts(first: number, last: number) {
    super.recomputeLayouts(first, first === 0 ? this.layouts.length - 1 : last);
  }
}
