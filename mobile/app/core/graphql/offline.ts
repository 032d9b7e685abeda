/** The message of the error with which every request fails while there is no connection. */
export const OFFLINE = 'Network request failed';
