/**
 * What is seen while the application loads: on a phone the splash screen, in a browser the first
 * screen as it was when it was last seen. That one can be pressed already.
 */
export type FirstSight = {
  /** To be called first of all; `goOn` is what would hold the sight back. */
  show(goOn: () => void): void;
  /** To be called whenever a real screen is drawn; only the first call does anything. */
  end(): void;
  /** Keeps the page as it is for the next start. */
  keepPage(): void;
  /** A kept page goes with its session. */
  openSession(): void;
  closeSession(): void;
  /** Whether it is known without waiting that nobody is signed in. */
  isSignedOut(): boolean;
};
