import { diff3Merge } from 'node-diff3';

/** As the back end keeps a row: "#cake" and "Cake:" are headings, and steps count themselves. */
const asKept = (row: string) =>
  row
    .trim()
    .replace(/^(?:#+ *)?(.{1,80}?):$/, '# $1')
    .replace(/^#+ */, '# ')
    .replace(/^\d+[.)] +/, '');

const rowsOf = (text: string) => text.split('\n').map(asKept).filter(Boolean);

/** Whether two texts are the same but for what the back end doesn't keep, such as empty lines. */
export const isSameText = (one: string, other: string) =>
  rowsOf(one).join('\n') === rowsOf(other).join('\n');

/** What two people made of a text. Where both changed the same rows, those of both are in it. */
export const mergeTexts = (mine: string, before: string, theirs: string) =>
  diff3Merge(rowsOf(mine), rowsOf(before), rowsOf(theirs))
    .flatMap(({ ok, conflict }) => ok ?? [...(conflict?.a ?? []), ...(conflict?.b ?? [])])
    .join('\n\n');
