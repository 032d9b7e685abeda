import type { HeldRecipeCard } from './contextMenu';
import { getButtonCoordinates, getLabelPlace } from './contextMenuPlaces';

const PHONE = { width: 375, height: 667 };

const held = (fingerX: number, fingerY: number, recipeCollectionId?: string) =>
  ({
    fingerX,
    fingerY,
    itemWidth: 182.5,
    pageX: fingerX < PHONE.width / 2 ? 5 : 187.5,
    recipeCollectionId,
  }) as HeldRecipeCard;

test.each([
  ['at the left edge', held(20, 400), [10, 290], [85, 285], [120, 350], [100, 420]],
  ['at the right edge', held(370, 400), [305, 290], [230, 305], [205, 380], [245, 445]],
  ['in the very middle', held(187.5, 400), [167.5, 290], [92.5, 305], [67.5, 380], [107.5, 445]],
  ['too high for a fan above it', held(100, 149), [40, 259], [115, 264], [150, 199], [130, 129]],
  ['just low enough for it', held(100, 150), [40, 40], [115, 35], [150, 100], [130, 170]],
  ['in a collection, left', held(100, 400, '7'), [130, 420], [115, 285], [150, 350], [40, 290]],
  ['in a collection, right', held(300, 400, '7'), [280, 290], [205, 305], [180, 380], [220, 445]],
  ['at the lower edge', held(300, 607, '7'), [280, 467], [205, 482], [180, 557], [220, 622]],
])('the buttons around a finger %s', (_, card, collection, list, plan, remove) => {
  const places = getButtonCoordinates(card, PHONE);
  const { addToCollection, addToShoppingList, addToPlan, removeFromCollection } = places;
  expect(
    [addToCollection, addToShoppingList, addToPlan, removeFromCollection].map(({ x, y }) => [x, y]),
  ).toEqual([collection, list, plan, remove]);
});

test.each([
  ['beside the card', held(20, 400), 197.5, 400],
  ['above the buttons', held(100, 400), 187.5, 205.6],
  ['below a finger under the upper edge', held(100, 100), 187.5, 311.825],
  ['below a finger with little room above', held(300, 200), 10, 317.275],
])('the label stands %s', (_, card, left, top) => {
  const place = getLabelPlace(card, PHONE, false);
  expect(place.left).toBeCloseTo(left);
  expect(place.top).toBeCloseTo(top);
});
