/** Where something is on a picture. */
export type Place = { left: number; right: number; top: number; bottom: number };

export const middleOf = ({ top, bottom }: Place) => (top + bottom) / 2;

/** Returns the place that several things take together. */
export const boundsOf = (places: Place[]): Place => ({
  left: Math.min(...places.map(({ left }) => left)),
  right: Math.max(...places.map(({ right }) => right)),
  top: Math.min(...places.map(({ top }) => top)),
  bottom: Math.max(...places.map(({ bottom }) => bottom)),
});
