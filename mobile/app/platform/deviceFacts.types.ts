export type DeviceFacts = {
  /** An iPhone with a notch and a home indicator, both of which screens must leave free. */
  isIphoneX: boolean;
  /** The style for headers that reach under the status bar. */
  ADDITIONAL_HEADER_STYLE: { height?: number; paddingTop: number };
};
