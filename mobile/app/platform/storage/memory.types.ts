export type Memory = {
  /** Returns the memory in bytes, or undefined where the system manages it. */
  usage(): Promise<{ largest: number; used: number } | undefined>;
  emptyImageCaches(): Promise<void>;
};
