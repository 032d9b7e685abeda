/**
 * Returns for how many milliseconds the processor works on a task. Unlike the clock, this leaves
 * out the time in which the machine does something else.
 */
export async function workTime(task: () => unknown) {
  const before = process.cpuUsage();
  await task();
  return process.cpuUsage(before).user / 1000;
}
