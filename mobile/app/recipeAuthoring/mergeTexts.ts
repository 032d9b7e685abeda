import { diff3Merge } from 'node-diff3';

/**
 * Changes a row as the back end does: "#cake" and "Cake:" become headings, and the numbers of steps
 * are removed.
 */
const asKept = (row: string) =>
  row
    .trim()
    .replace(/^(?:#+ *)?(.{1,80}?):$/, '# $1')
    .replace(/^#+ */, '# ')
    .replace(/^\d+[.)] +/, '');

const rowsOf = (text: string) => text.split('\n').map(asKept).filter(Boolean);

/**
 * Whether two texts are equal, apart from differences that the back end doesn't store, such as
 * empty lines.
 */
export const isSameText = (one: string, other: string) =>
  rowsOf(one).join('\n') === rowsOf(other).join('\n');

/**
 * Merges two versions of a text that started from `before`. Where both have changed the same rows,
 * it keeps both.
 */
export const mergeTexts = (mine: string, before: string, theirs: string) =>
  diff3Merge(rowsOf(mine), rowsOf(before), rowsOf(theirs))
    .flatMap(({ ok, conflict }) => ok ?? [...(conflict?.a ?? []), ...(conflict?.b ?? [])])
    .join('\n\n');
