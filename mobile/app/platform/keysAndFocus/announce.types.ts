/**
 * Lets the screen reader of an iPhone say a message that has appeared. Others find it by its
 * `accessibilityLiveRegion`, which iPhones ignore.
 */
export type Announce = (message: string) => void;
