/** What a device says about each request in headers, so that no document has to repeat it. */
export const HEADERS = {
  authorization: 'authorization',
  /** The same if a change is sent again, because its answer got lost. */
  changeId: 'change-id',
  /** When the change was made: devices wait for a connection, or for the end of an "Undo". */
  madeSecondsAgo: 'made-seconds-ago',
  device: 'device',
  /**
   * Since when the user belonged to their household when they made the change, as the device knew
   * it; empty if they had never moved. Missing if the change is about the user alone.
   */
  memberSince: 'member-since',
  /** Set if a device reads something by itself: the user hasn't searched for anything. */
  isRefresh: 'is-refresh',
  /** What the device took for this server's time when it sent the request. */
  serverTime: 'server-time',
  timeZone: 'time-zone',
} as const;

/** How long a document may be. The application's largest one has a fifth of this. */
export const MOST_TOKENS = 2000;

/**
 * How many letters a document may have. Up to a hundred errors repeat its names. The longest one that
 * any version of the application sends has 4000.
 */
export const LONGEST_DOCUMENT = 50_000;
