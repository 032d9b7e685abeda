export type FacebookLogin = {
  isOffered: boolean;
  /** Asks the user to sign in, and to share their e-mail address. */
  logIn: () => Promise<
    | { outcome: 'allowed'; accessToken: string }
    | { outcome: 'cancelled' }
    | { outcome: 'email declined' }
  >;
  logOut: () => Promise<void>;
};
