/**
 * Returns for how many milliseconds the processor works on a task. Unlike the clock, this doesn't depend on what
 * else the machine does.
 */
export async function workTime(task: () => unknown) {
  const before = process.cpuUsage();
  await task();
  return process.cpuUsage(before).user / 1000;
}
