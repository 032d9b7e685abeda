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
  /** Answers nothing when the person cancels or Apple doesn't vouch for them. */
  signIn: () => Promise<AppleCredential | undefined>;
};
