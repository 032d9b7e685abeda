/** A link or a shared text that another application has sent. */
export type Incoming = { kind: 'link' | 'sharedText'; text: string };

export type IncomingLinks = {
  /** Returns the link or text that started the application, if any. */
  getLaunch(): Promise<Incoming | undefined>;
  /** Calls the listener for links and texts that arrive later. The returned function removes it. */
  onArrival(listener: (incoming: Incoming) => void): () => void;
};
