/** Lets screen readers announce a screen that has just opened. */
export type EnterScreen = (screen: object) => void;
