export type FacebookLogin = {
  /** Asks the person to sign in and to let the application read their e-mail address. */
  logIn: () => Promise<
    | { outcome: 'allowed'; accessToken: string }
    | { outcome: 'cancelled' }
    | { outcome: 'email declined' }
  >;
  logOut: () => Promise<void>;
};
