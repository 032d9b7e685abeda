export type BackgroundRefresh = {
  /** Whether the user has forbidden the application to work while it isn't shown. */
  isDenied(): Promise<boolean>;
  /** Names the work that is done then. To be called at each start: the system may start the application for it. */
  whenDue(work: () => Promise<void>): void;
  /** Asks the system to have the work done from time to time, at most so often. */
  schedule(minutesBetween: number): Promise<void>;
};
