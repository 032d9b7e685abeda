import type { RecipeCardMeasures } from '../../core/navigation/routeParams';

type Window = { width: number; height: number };
type Card = Partial<Pick<RecipeCardMeasures, 'pageX' | 'pageY' | 'itemWidth' | 'itemHeight'>>;

/** Interpolates linearly between two points, and beyond them. */
export const getInterpolatedValue = (
  value: number,
  inLow: number,
  inHigh: number,
  outLow: number,
  outHigh: number,
) => outLow + ((value - inLow) / (inHigh - inLow)) * (outHigh - outLow);

/** Returns the scale and position with which the list makes the pressed card fill the window. */
export function getZoomInCoordinates(card: Card, { width, height }: Window) {
  const itemWidth = card.itemWidth || width / 2;
  const scale = width / itemWidth;
  return {
    scale,
    x: width / 2 - ((card.pageX ?? 0) + itemWidth / 2) - 8,
    y: height / scale - (card.pageY ?? 0) - width / scale - 4,
  };
}

/** Returns the scale and position from which the recipe's screen starts to grow. */
export function getOriginCoordinates(card: RecipeCardMeasures, { width, height }: Window) {
  const scale = card.itemWidth / width;
  return {
    scale,
    x: card.pageX - card.itemWidth / 2,
    y: card.pageY - (height * scale) / 2,
  };
}

/** The height of the card's picture, divided by its width. */
export const getPictureRatio = (card: Card) =>
  card.itemHeight && card.itemWidth ? card.itemHeight / card.itemWidth : 1.3015;

/** Returns the scale and position of the card to which the recipe's picture returns. */
export const getLanding = (card: RecipeCardMeasures, { width }: Window) => ({
  scale: card.itemWidth / width,
  x: card.pageX - (width / 2 - card.itemWidth / 2) + 7,
  y: card.pageY - (card.itemWidth * getPictureRatio(card)) / 2 - 20.2,
});

type Finger = { moveX: number; dx: number; dy: number };

/** Returns whether the finger has started to swipe the screen back, or to pull it down. */
export function getDrag({ moveX, dx, dy }: Finger, isAtTop: boolean, { width }: Window) {
  if (moveX < 0.2 * width && dx > dy && dx >= 5) return 'back';
  return isAtTop && dy >= 0 && dy > dx ? 'down' : undefined;
}

export const closesByPull = (dy: number, { height }: Window) => dy >= 0.2 * height;

/** `speed` is in pixels per millisecond. */
export const closesBySwipe = (dx: number, speed: number, { width }: Window) =>
  dx >= 0.2 * width || (dx >= 20 && speed >= 1);
