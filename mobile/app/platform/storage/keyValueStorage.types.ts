export type KeyValueStorage = {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  /**
   * `change` receives the present text, which another tab of the browser may have written. On a
   * phone there are no other tabs, and it receives null.
   */
  updateItem(key: string, change: (text: string | null) => string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
};
