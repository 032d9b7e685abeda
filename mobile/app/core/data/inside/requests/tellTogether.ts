import { ObservableQuery } from '@apollo/client';

/** What Apollo does inside of a query when the cache changes. */
type Query = { dirty: boolean; notify: (isPlanned: boolean) => void; scheduleNotify: () => void };

const changed = new Set<Query>();
let turn: ReturnType<typeof setTimeout> | undefined;

function tellAll() {
  turn = undefined;
  try {
    // What changes meanwhile is told in the next turn, so that two queries can't keep each
    // other busy in this one.
    for (const query of [...changed]) {
      changed.delete(query);
      query.notify(true);
    }
  } finally {
    // One query has failed. The others don't suffer from it.
    if (changed.size > 0) planTurn();
  }
}

function planTurn() {
  if (!turn) turn = setTimeout(tellAll, 0);
}

/**
 * Apollo tells each query in a turn of its own that the cache has changed, so a screen with four
 * queries rendered four times. Now they all learn it in one turn, and React renders once. This can
 * go when Apollo does the same.
 */
export function tellQueriesTogether() {
  const query = ObservableQuery.prototype as unknown as Query;
  query.scheduleNotify = function (this: Query) {
    if (this.dirty) return;
    this.dirty = true;
    changed.add(this);
    planTurn();
  };
}
