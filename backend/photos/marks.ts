import { type Picture, WHITE } from './picture.ts';

/** Points that are darker than this are ink, which can be pale. */
const INK = 195;

export type Place = { left: number; right: number; top: number; bottom: number };

/** Points of ink that touch each other: a letter, a dot, a rule, or a whole picture. */
export type Mark = Place & {
  /** The number of its points. */
  area: number;
  /** The brightness of its darkest point. */
  darkest: number;
};

export const widthOf = ({ left, right }: Place) => right - left + 1;
export const heightOf = ({ top, bottom }: Place) => bottom - top + 1;

/** What `markAt` contains for a point without ink. */
export const NO_MARK = -1;

/**
 * Finds the marks in a picture whose edge is white. `markAt` contains the number of the mark for each
 * point.
 */
export function marksIn({ points, width }: Picture) {
  const markAt = new Int32Array(points.length).fill(NO_MARK);
  const neighbours = [-width - 1, -width, -width + 1, -1, 1, width - 1, width, width + 1];
  const found = new Int32Array(points.length);
  const marks: Mark[] = [];
  for (let start = 0; start < points.length; start++) {
    if (points[start] >= INK || markAt[start] !== NO_MARK) continue;
    const mark: Mark = {
      left: width,
      right: 0,
      top: points.length,
      bottom: 0,
      area: 1,
      darkest: WHITE,
    };
    found[0] = start;
    markAt[start] = marks.length;
    for (let next = 0; next < mark.area; next++) {
      const point = found[next];
      const x = point % width;
      const y = (point - x) / width;
      if (x < mark.left) mark.left = x;
      if (x > mark.right) mark.right = x;
      if (y < mark.top) mark.top = y;
      if (y > mark.bottom) mark.bottom = y;
      if (points[point] < mark.darkest) mark.darkest = points[point];
      for (const away of neighbours) {
        const neighbour = point + away;
        if (points[neighbour] >= INK || markAt[neighbour] !== NO_MARK) continue;
        markAt[neighbour] = marks.length;
        found[mark.area] = neighbour;
        mark.area += 1;
      }
    }
    marks.push(mark);
  }
  return { marks, markAt };
}
