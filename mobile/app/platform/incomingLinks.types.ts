/** What another application handed over: an address to open, or a text that was shared. */
export type Incoming = { kind: 'link' | 'sharedText'; text: string };

export type IncomingLinks = {
  /** What launched the application, if something did. */
  getLaunch(): Promise<Incoming | undefined>;
  /** Calls back for what arrives while the application runs, until the returned function is called. */
  onArrival(listener: (incoming: Incoming) => void): () => void;
};
