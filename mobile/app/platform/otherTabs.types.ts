/** The tabs of a browser share its storage, and so the session. A phone has nothing like them. */
export type OtherTabs = {
  /** Lets the others start anew from what is stored by now. */
  restart(): void;
  /** What this one still has to do before it starts anew. */
  beforeRestart(prepare: () => Promise<unknown>): void;
};
