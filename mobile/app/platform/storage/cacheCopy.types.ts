/**
 * The copy of the cached server data. It is long, and what people do must not wait
 * until it is written.
 */
export type CacheCopy = {
  read(): Promise<string | null>;
  /** Joining and writing a long text at once would take long, so it comes in pieces. */
  write(pieces: readonly string[]): Promise<void>;
  remove(): Promise<void>;
};
