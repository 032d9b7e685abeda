/** The texts that the back end sends along with a push message. */
export type NotificationData = Readonly<Record<string, unknown>>;

export type Notifications = {
  hasPermission(): Promise<boolean>;
  /** Resolves to whether messages may be shown; asks the user if that isn't decided yet. */
  requestPermission(): Promise<boolean>;
  /** The message whose opening started the application. */
  getLaunchNotification(): Promise<NotificationData | undefined>;
  /** Calls back for messages opened while the application runs, until the returned function is called. */
  onOpened(listener: (notification: NotificationData) => void): () => void;
};
