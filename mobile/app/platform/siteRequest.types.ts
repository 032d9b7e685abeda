export type SiteRequest = {
  url: string;
  method: 'GET' | 'POST';
  /** The `Cookie` header is all that tells who asks. */
  headers: Record<string, string>;
  body: string | null;
  referrer?: string;
  referrerPolicy?: ReferrerPolicy;
};

export type SiteAnswer = {
  status: number;
  text: string;
  /** The `Set-Cookie` headers as they came, joined by commas. */
  setCookie: string;
};

/** Asks another web site as one of its own pages would, with no cookies but those of the header. */
export type AskSite = (request: SiteRequest) => Promise<SiteAnswer>;
