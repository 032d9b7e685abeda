export type SiteRequest = {
  url: string;
  method: 'GET' | 'POST';
  /** The `Cookie` header must identify the user, because no other cookies are sent. */
  headers: Record<string, string>;
  body: string | null;
  referrer?: string;
  referrerPolicy?: ReferrerPolicy;
};

type SiteAnswer = {
  status: number;
  text: string;
  /** The `Set-Cookie` headers, joined by commas. */
  setCookie: string;
};

/**
 * Sends a request to another web site as its own pages would. Only the cookies in the header are
 * sent.
 */
export type AskSite = (request: SiteRequest) => Promise<SiteAnswer>;
