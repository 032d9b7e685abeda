import { refuse } from '../refusals/errors.ts';
import { idsOf } from '../refusals/ids.ts';

const MOST_ENTRIES = 500;

/** Returns as many entries as possible that are still in the order of `shown`. */
function unmovedEntries<Entry>(chosen: readonly Entry[], shown: readonly Entry[]) {
  const places = new Map(shown.map((entry, place) => [entry, place]));
  const longestOf = (rows: number[][]) =>
    rows.reduce((longest, row) => (row.length > longest.length ? row : longest), []);
  // For each place, the longest row of rising places that ends with it.
  const rows: number[][] = [];
  for (const entry of chosen) {
    const place = places.get(entry);
    if (place === undefined) continue;
    const earlier = rows.filter(row => Number(row.at(-1)) < place);
    rows.push([...longestOf(earlier), place]);
  }
  return new Set(longestOf(rows).map(place => shown[place]));
}

type Edit<Entry> = {
  /** The whole list after the edit. */
  chosen: readonly Entry[];
  /** The list that the user saw before it. Earlier versions of the application don't tell it. */
  shown?: readonly Entry[] | null;
};

/**
 * Returns a list after a user has added, removed and moved some of its entries. What others have
 * done to the other entries since the user saw the list stays. `isAccepted` is called for each
 * entry that the user has changed.
 */
export function editedList<Entry>(
  stored: readonly Entry[],
  edit: Edit<Entry>,
  isAccepted: (entry: Entry) => boolean = () => true,
) {
  const chosen = [...new Set(edit.chosen)];
  const shown = edit.shown ?? stored;
  if (Math.max(chosen.length, shown.length) > MOST_ENTRIES) refuse('This is too much at once');
  const unmoved = unmovedEntries(chosen, shown);
  const changed = new Set(
    [...new Set([...shown, ...chosen])].filter(entry => !unmoved.has(entry) && isAccepted(entry)),
  );
  const list = stored.filter(entry => !changed.has(entry));
  // What somebody has moved elsewhere no longer tells where its neighbours belong.
  const landmarks = new Set([...unmovedEntries(stored, shown), ...changed]);
  for (const [place, entry] of chosen.entries()) {
    const isRemovedByOthers = shown.includes(entry) && !stored.includes(entry);
    if (!changed.has(entry) || isRemovedByOthers) continue;
    const previous = chosen
      .slice(0, place)
      .findLast(other => landmarks.has(other) && list.includes(other));
    list.splice(previous === undefined ? 0 : list.indexOf(previous) + 1, 0, entry);
  }
  return list;
}

type Ids = readonly (string | null)[];

/** Like `editedList`, for ids that the user has only sorted. */
export function sortedIds(
  stored: readonly number[],
  { ordered, shown }: { ordered?: Ids | null; shown?: Ids | null },
  isAccepted?: (id: number) => boolean,
) {
  const stillThere = (ids?: Ids | null) => idsOf(ids).filter(id => stored.includes(id));
  const before = shown ? stillThere(shown) : stored;
  const chosen = [...stillThere(ordered), ...before];
  return editedList(stored, { chosen, shown: before }, isAccepted);
}
