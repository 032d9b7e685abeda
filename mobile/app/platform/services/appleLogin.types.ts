type AppleCredential = {
  userId: string;
  identityToken: string;
  /** Lets the back end tell Apple when the account is deleted. */
  authorizationCode: string | null;
  /** Apple sends the names only at the first sign-in; later they are empty. */
  firstName: string;
  lastName: string;
};

export type AppleLogin = {
  /** True only on Apple's devices. */
  isOffered: boolean;
  /** Resolves to undefined when the user cancels, or when Apple can't verify them. */
  signIn: () => Promise<AppleCredential | undefined>;
};
