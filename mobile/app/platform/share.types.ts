type Options = {
  /** The text is not for everybody: nothing that publishes it is offered. */
  isPrivate?: boolean;
};

/** Resolves to where the text went, so that the caller can say so. */
export type ShareText = (text: string, options?: Options) => Promise<'share sheet' | 'clipboard'>;
