import type { HeldRecipeCard } from './contextMenu';
import type { ContextMenuActionType } from './contextMenuActions';

export const BUTTON_SIZE = 60;
/**
 * Closer to the upper edge, there is no room for the buttons above the finger, so they appear below
 * it.
 */
const ROOM_ABOVE = 150;
/**
 * The buttons move up by at most this much to stay above the lower edge. Any further, one of them
 * would be under the finger.
 */
const HIGHEST_RISE = 30;
const LABEL_HEIGHT = 65;
const WIDEST_LABEL = 220;
const EDGE = 10;

export type ButtonPlace = {
  x: number;
  y: number;
  /**
   * The directions in which the button can lean towards the finger without covering its neighbour.
   */
  leans: 'upAndDown' | 'sideways' | 'bothWays';
};

type Window = { width: number; height: number };

const opensDownwards = ({ fingerY }: HeldRecipeCard) => fingerY < ROOM_ABOVE;
const isOnLeftHalf = ({ fingerX }: HeldRecipeCard, { width }: Window) => fingerX < width / 2;

/**
 * Returns the vertical centre of the buttons. It is the finger's position, or a little higher if a
 * button would be cut off.
 */
function getCentre({ fingerY }: HeldRecipeCard, window: Window, lowestButton: number) {
  const cutOff = fingerY + lowestButton + BUTTON_SIZE - window.height;
  return fingerY - Math.min(Math.max(cutOff, 0), HIGHEST_RISE);
}

/** Places the buttons in a fan around the finger, away from the closest edges of the window. */
export function getButtonCoordinates(
  card: HeldRecipeCard,
  window: Window,
): Record<ContextMenuActionType, ButtonPlace> {
  const { fingerX } = card;
  const up = opensDownwards(card) ? -1 : 1;
  if (isOnLeftHalf(card, window)) {
    const y = getCentre(card, window, 20);
    const x = Math.max(fingerX, 70);
    const top: ButtonPlace = { x: x - 60, y: y - 110 * up, leans: 'upAndDown' };
    const lowest: ButtonPlace = { x: x + 30, y: y + 20 * up, leans: 'bothWays' };
    const isInCollection = !!card.recipeCollectionId;
    return {
      addToCollection: isInCollection ? lowest : top,
      addToShoppingList: { x: x + 15, y: y - 115 * up, leans: 'bothWays' },
      addToPlan: { x: x + 50, y: y - 50 * up, leans: 'sideways' },
      removeFromCollection: isInCollection ? top : lowest,
    };
  }
  const x = Math.min(fingerX, window.width - 50);
  const y = getCentre(card, window, 45);
  return {
    addToCollection: { x: x - 20, y: y - 110 * up, leans: 'upAndDown' },
    addToShoppingList: { x: x - 95, y: y - 95 * up, leans: 'bothWays' },
    addToPlan: { x: x - 120, y: y - 20 * up, leans: 'sideways' },
    removeFromCollection: { x: x - 80, y: y + 45 * up, leans: 'bothWays' },
  };
}

/** Places the label beside the card if there is room, and otherwise above or below the buttons. */
export function getLabelPlace(card: HeldRecipeCard, window: Window, isIphoneX: boolean) {
  const { fingerX, fingerY, pageX } = card;
  const isLeft = isOnLeftHalf(card, window);
  const width = Math.min(window.width / 2 - 20, WIDEST_LABEL);
  const cardWidth = card.itemWidth - 10;
  const cardHeight = cardWidth * 1.3;
  const above = cardHeight * (isLeft ? 0.8 : 0.7);
  const hasRoomBeside = isLeft
    ? fingerX + cardWidth * 0.9 < window.width - width
    : fingerX - cardWidth * 0.9 >= width;

  const getTop = () => {
    if (opensDownwards(card)) return fingerY + cardHeight * 0.9 + 10;
    if (hasRoomBeside) return fingerY;
    if (fingerY - above >= LABEL_HEIGHT + (isIphoneX ? 20 : 0)) return fingerY - above - 15;
    const below = fingerY + cardHeight - above;
    return below <= window.height - 80 ? below + 50 : 0;
  };
  const left = isLeft
    ? pageX + cardWidth + (hasRoomBeside ? 2 * EDGE : EDGE)
    : Math.max(pageX - EDGE - width, EDGE);
  return { left, top: getTop(), width };
}
