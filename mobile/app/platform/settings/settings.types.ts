type RetailerSite =
  | 'walmartStatic'
  | 'walmartCart'
  | 'targetTokens'
  | 'targetOrders'
  | 'giantEagleOrders'
  | 'giantEagleSignIn'
  | 'costcoOrders'
  | 'costcoSignIn';

export type Settings = {
  environment: 'production' | 'development' | 'testing';
  /** The names of the loggers that print, separated by commas. */
  printedLoggers: string;
  /** The address of the GraphQL endpoint. The websocket channels are on the same host. */
  apiLocation: string;
  /** The base address of the static files, ending in "/". */
  bucketUrl: string;
  addressEchoUrl: string;
  /** The public web site, which contains the terms of use and the privacy policy. */
  websiteUrl: string;
  /** It is empty if whoever runs the service hasn't named one. */
  supportEmail: string;
  webDomainMarker: string;
  crashReportDsn: string;
  analyticsToken: string;
  facebookAppId: string;
  /** Replaces Facebook's sign-in in the browser, for development. */
  facebookTestToken: string;
  legacyCredentialPassPhrase: string;
  androidStorePage: string;
  iosStorePage: string;
  /** Opens the user's cart at Walmart, and tells Walmart where they come from. It may be empty. */
  walmartCartLink: string;
  /**
   * The web sites of the stores whose orders the application reads on the device, by the store's
   * exact name, without a slash at the end.
   */
  storeSites: Record<string, string>;
  /** Other addresses of these retailers, which their own pages use. */
  retailerSites: Record<RetailerSite, string>;
  /** Keys that the retailers' own pages send. They are the same for all customers. */
  retailerKeys: Record<'targetList' | 'targetOrder' | 'albertsons' | 'costco', string>;
};

type AddressOfService = 'apiLocation' | 'bucketUrl' | 'addressEchoUrl' | 'websiteUrl';

/** The settings of the build. Each platform fills in the addresses that are undefined. */
export type BuildSettings = Omit<Settings, AddressOfService> &
  Record<AddressOfService, string | undefined>;
