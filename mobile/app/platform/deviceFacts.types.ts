export type DeviceFacts = {
  /** A notch above and a home indicator below: screens keep clear of both. */
  isIphoneX: boolean;
  /** For headers that are drawn under the status bar. */
  ADDITIONAL_HEADER_STYLE: { height?: number; paddingTop: number };
};
