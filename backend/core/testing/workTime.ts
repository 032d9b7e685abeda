import { DatabaseSync } from 'node:sqlite';

/**
 * Returns for how many milliseconds the processor works on a task. Unlike the clock, this leaves
 * out the time in which the machine does something else.
 */
export async function workTime(task: () => unknown) {
  const before = process.cpuUsage();
  await task();
  return process.cpuUsage(before).user / 1000;
}

const rows = new DatabaseSync(':memory:').prepare(`
  WITH RECURSIVE numbers(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < 20000)
  SELECT i AS id, 'name ' || i * 7 % 1000 AS name FROM numbers ORDER BY name`);

/** What the same work takes on a processor that has nothing else to do. */
const USUAL_MILLISECONDS = 15;
const TIMES = 5;

/**
 * Returns how much longer the processor needs for the same work now than it usually does. On a busy
 * machine, it is several times as long, because others use its memory and caches, too. Slow
 * machines always need longer.
 */
export function slowdown() {
  const before = process.threadCpuUsage();
  for (let time = 0; time < TIMES; time++) {
    JSON.stringify([...Map.groupBy(rows.all(), ({ name }) => name)]);
  }
  const { user, system } = process.threadCpuUsage(before);
  return Math.max(1, (user + system) / 1000 / TIMES / USUAL_MILLISECONDS);
}
