export type DeviceFacts = {
  /** An iPhone with a notch and a home indicator, both of which screens must leave free. */
  isIphoneX: boolean;
};
