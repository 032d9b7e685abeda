export type SiteRequest = {
  url: string;
  method: 'GET' | 'POST';
  /** The `Cookie` header is all that tells who asks. */
  headers: Record<string, string>;
  body: string | null;
  referrerPolicy?: ReferrerPolicy;
};

/** Asks another web site as one of its own pages would, with no cookies but those of the header. */
export type AskSite = (request: SiteRequest) => Promise<{ status: number; text: string }>;
