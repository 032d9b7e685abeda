/** Reports an error that nobody has thrown, as if it had not been caught. */
export type ReportFault = (error: Error) => void;
