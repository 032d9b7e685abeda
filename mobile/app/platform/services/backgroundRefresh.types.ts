export type BackgroundRefresh = {
  /** Whether the user has turned off background activity. */
  isDenied(): Promise<boolean>;
  /**
   * Sets the function that runs in the background. Call it at each start, because the system may
   * start the application only for this.
   */
  whenDue(work: () => Promise<void>): void;
  /** Asks the system to run that function regularly, but not more often than this. */
  schedule(minutesBetween: number): Promise<void>;
};
