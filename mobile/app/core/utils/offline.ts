/** The message of the error with which every request fails while there is no connection. */
export const OFFLINE = 'Network request failed';

export const isOffline = (error: unknown) => error instanceof Error && error.message === OFFLINE;
