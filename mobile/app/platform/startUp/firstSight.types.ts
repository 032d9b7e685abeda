/**
 * What the user sees while the application loads. On a phone, this is the splash screen. In a
 * browser, it is a copy of the last page, and clicks on it are repeated on the real page.
 */
export type FirstSight = {
  /**
   * Must be called before anything else. It calls `goOn`, which loads the application, once the
   * copy is visible.
   */
  show(goOn: () => void): void;
  /**
   * Shows the real screen. Call it whenever a real screen has rendered; only the first call has an
   * effect.
   */
  end(): void;
  /**
   * Whether the button with this text was pressed on the copy. The caller answers that press, so
   * `end` won't repeat it.
   */
  takePressOn(text: string): boolean;
  /**
   * Stores a copy of the present page for the next start, which shows it at once or, if it belongs to
   * another tab, when the tab with this text is pressed.
   */
  keepPage(tab?: string): void;
  /** A stored page belongs to one session, and is deleted together with it. */
  openSession(): void;
  closeSession(): void;
  /**
   * Returns true if it is known at once, without waiting for the storage, that nobody is signed in.
   */
  isSignedOut(): boolean;
};
