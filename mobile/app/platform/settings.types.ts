type RetailerSite =
  | 'walmart'
  | 'walmartStatic'
  | 'walmartCart'
  | 'targetTokens'
  | 'samsClub'
  | 'amazon'
  | 'target'
  | 'targetOrders'
  | 'instacart'
  | 'heb'
  | 'giantEagle'
  | 'giantEagleOrders'
  | 'giantEagleSignIn'
  | 'costco'
  | 'costcoOrders'
  | 'costcoSignIn';

export type Settings = {
  environment: 'production' | 'development' | 'testing';
  /** Names of the loggers that print, separated by commas. */
  printedLoggers: string;
  /** The address of the GraphQL endpoint; its host also serves the websocket channels. */
  apiLocation: string;
  /** Base address of the static files, ending in "/". */
  bucketUrl: string;
  addressEchoUrl: string;
  /** The public web site, with the terms of use and the privacy policy. */
  websiteUrl: string;
  supportEmail: string;
  webDomainMarker: string;
  crashReportDsn: string;
  analyticsToken: string;
  facebookAppId: string;
  /** Stands in for Facebook's log-in in the browser; for development. */
  facebookTestToken: string;
  legacyCredentialPassPhrase: string;
  androidStorePage: string;
  iosStorePage: string;
  /** Leads to the customer's cart at the retailer and tells who sends them; may be empty. */
  walmartCartLink: string;
  /** The web sites of the retailers that the application uses in the user's name; no slash at the end. */
  retailerSites: Record<RetailerSite, string>;
  /** The sites of retailers that trade under many names, by the store's exact name. */
  bannerSites: Record<string, string>;
  /** What retailers' own pages send along, the same for all customers. */
  retailerKeys: Record<'targetList' | 'targetOrder' | 'albertsons' | 'costco', string>;
};

/** What the build was given: an address that wasn't set is left to the platform. */
export type BuildSettings = Omit<
  Settings,
  'apiLocation' | 'bucketUrl' | 'addressEchoUrl' | 'websiteUrl'
> &
  Partial<Settings>;
