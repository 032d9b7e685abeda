import { RecyclerViewManager } from '@shopify/flash-list/dist/recyclerview/RecyclerViewManager';

// FlashList 2.3 fails if it renders rows that a shorter list no longer has. If another member
// cleared the shopping list, the application would end for everybody who looks at it. Remove this
// file when https://github.com/Shopify/flash-list/issues/2440 is closed.

const manager = RecyclerViewManager.prototype;
const { getRenderStack } = manager;

manager.getRenderStack = function getExistingRows() {
  const rows = getRenderStack.call(this);
  for (const [key, { index }] of rows) if (index >= this.getDataLength()) rows.delete(key);
  return rows;
};

// A row reports its size after it has been drawn, when the list may be shorter already.
manager.getLayout = function getLayoutOrNone(index) {
  return this.tryGetLayout(index) ?? { x: 0, y: 0, width: 0, height: 0 };
};
