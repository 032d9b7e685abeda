type Options = {
  /** For private texts: the dialog offers nothing that would publish them. */
  isPrivate?: boolean;
};

/** Resolves to what happened with the text, so that the caller can tell the user. */
export type ShareText = (text: string, options?: Options) => Promise<'share sheet' | 'clipboard'>;
