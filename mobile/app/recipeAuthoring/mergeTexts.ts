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

/** Returns a row without the signs around it, because the back end also removes most of these. */
const withoutSigns = (row: string) =>
  row.replace(/^[#•*–—=\s-]+|[:*–—=\s-]+$/g, '').replace(/^step \d+[.):]* +/i, '');

/**
 * Whether two texts are equal, apart from differences that the back end doesn't store, such as
 * empty lines.
 */
export const isSameText = (one: string, other: string) =>
  rowsOf(one).map(withoutSigns).join('\n') === rowsOf(other).map(withoutSigns).join('\n');

/**
 * Merges two versions of a text that started from `before`. Where both have changed the same rows,
 * it keeps both.
 */
export const mergeTexts = (mine: string, before: string, theirs: string) =>
  diff3Merge(rowsOf(mine), rowsOf(before), rowsOf(theirs))
    .flatMap(({ ok, conflict }) => ok ?? [...(conflict?.a ?? []), ...(conflict?.b ?? [])])
    .join('\n\n');
