/** Asks the user to rate the application, if the store supports that. There is no result. */
export type RateApplication = () => void;
