export type BackgroundRefresh = {
  /** Whether the user has forbidden the application to work while it isn't shown. */
  isDenied(): Promise<boolean>;
};
