/** Opens the print dialog with a complete HTML page. */
export type PrintPage = (page: string) => Promise<void>;
