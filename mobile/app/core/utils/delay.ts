export const delay = (milliseconds: number) =>
  new Promise<void>(resolve => setTimeout(resolve, milliseconds));

/** After this time, what didn't reach the back end is sent again. */
export const RETRY_OFFLINE_MS = 3000;
