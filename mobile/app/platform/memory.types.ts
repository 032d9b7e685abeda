export type Memory = {
  /** In bytes; nothing where the system looks after it. */
  usage(): Promise<{ largest: number; used: number } | undefined>;
  emptyImageCaches(): Promise<void>;
};
