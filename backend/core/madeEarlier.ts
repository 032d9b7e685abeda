/**
 * When a change was made, and on which device. It may arrive much later, because a device waits for
 * a connection or for the end of an "Undo".
 */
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
 * Leaves out items that another device has changed since. A device sends its own changes in order,
 * so none of them can be outdated by its own last one. Takes `at` and `on` as values.
 */
export const NOT_CHANGED_SINCE = '(changedAt IS NULL OR changedAt <= ? OR changedOn = ?)';
