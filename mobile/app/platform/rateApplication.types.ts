/** Lets the user rate the application, where a store offers it. Nobody waits for the outcome. */
export type RateApplication = () => void;
