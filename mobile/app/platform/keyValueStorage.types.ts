export type KeyValueStorage = {
  getItem(key: string): Promise<string | null>;
  /** A long text may be passed in pieces, since joining and writing it at once takes long. */
  setItem(key: string, value: string | readonly string[]): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
};
