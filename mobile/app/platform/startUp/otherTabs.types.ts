/**
 * The other tabs of the same browser. They share the storage and therefore the session. Phones have
 * none.
 */
export type OtherTabs = {
  /** Makes the other tabs reload with the stored session. */
  restart(): void;
  /** Sets what this tab must finish before another tab makes it reload. */
  beforeRestart(prepare: () => Promise<unknown>): void;
};
