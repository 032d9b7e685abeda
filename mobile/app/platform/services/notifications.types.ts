/** The data that the back end adds to a push notification. */
export type NotificationData = Readonly<Record<string, unknown>>;

export type Notifications = {
  /** False in browsers. There, the settings still decide what the user's phones receive. */
  arriveHere: boolean;
  hasPermission(): Promise<boolean>;
  /** Resolves to whether notifications are allowed. Asks the user if they haven't decided yet. */
  requestPermission(): Promise<boolean>;
  /**
   * Returns the notification that the user opened before there was a listener, such as the one that
   * started the application. It is only returned once.
   */
  getLaunchNotification(): Promise<NotificationData | undefined>;
  /**
   * Calls the listener when a notification is opened while the application is running. The returned
   * function removes it.
   */
  onOpened(listener: (notification: NotificationData) => void): () => void;
};
