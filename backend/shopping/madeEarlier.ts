/** A change may have waited on its device, for a connection or for an "Undo": when it was made counts, not when it arrives. */
export type Made = { at: string; on: string | null };

const YEAR_S = 365 * 86_400;

type Arguments = { madeSecondsAgo?: number | null; deviceUuid?: string | null };

export const madeOf = ({ madeSecondsAgo, deviceUuid }: Arguments = {}): Made => ({
  at: new Date(
    Date.now() - Math.min(Math.max(madeSecondsAgo ?? 0, 0), YEAR_S) * 1000,
  ).toISOString(),
  on: deviceUuid ?? null,
});

/**
 * Leaves out the items that another device has changed or asked for since. A device sends its own changes
 * in order, so that none of them can be older than the last one. Takes `at` and `on` as values.
 */
export const NOT_CHANGED_SINCE = '(changedAt IS NULL OR changedAt <= ? OR changedOn = ?)';
