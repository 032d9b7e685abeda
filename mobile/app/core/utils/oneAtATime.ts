/** For what a double tap must not do twice: while `work` goes on, further calls do nothing. */
export function oneAtATime(work: () => Promise<unknown>) {
  let isWorking = false;
  return async () => {
    if (isWorking) return;
    isWorking = true;
    try {
      await work();
    } finally {
      isWorking = false;
    }
  };
}
