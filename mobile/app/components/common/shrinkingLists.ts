import { RecyclerViewManager } from '@shopify/flash-list/dist/recyclerview/RecyclerViewManager';

// FlashList 2.3 keeps drawing rows that a shorter list no longer has, and fails: a housemate who
// clears the shopping list would end the application of everybody who looks at it. This can go when
// https://github.com/Shopify/flash-list/issues/2440 is closed.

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
