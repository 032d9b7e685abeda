import type { Message } from './runInProcess.ts';

/** Tells the server which step begins, if this runs in a process of its own. */
export function reportStep(step: string) {
  const message: Message = { step };
  process.send?.(message);
}
