/** The texts that the back end sends along with a push message. */
export type NotificationData = Readonly<Record<string, unknown>>;

export type Notifications = {
  hasPermission(): Promise<boolean>;
  /** Asks the user, unless the answer is known, and tells it. */
  requestPermission(): Promise<boolean>;
  /** The message whose opening started the application. */
  getLaunchNotification(): Promise<NotificationData | undefined>;
  /** Messages that the user opens while the application runs, until the answered function is called. */
  onOpened(listener: (notification: NotificationData) => void): () => void;
};
