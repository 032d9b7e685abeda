export type AppleCredential = {
  userId: string;
  identityToken: string;
  /** Apple tells the names only at the first sign-in; empty afterwards. */
  firstName: string;
  lastName: string;
};

export type AppleLogin = {
  /** Apple's own devices offer it, nobody else. */
  isOffered: boolean;
  /** Resolves to undefined when the user cancels or Apple doesn't confirm who they are. */
  signIn: () => Promise<AppleCredential | undefined>;
};
