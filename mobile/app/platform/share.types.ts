/** Answers where the text went, so that the caller can say so. */
export type ShareText = (text: string) => Promise<'share sheet' | 'clipboard'>;
