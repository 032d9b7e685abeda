export const SEND_STORE_WEBVIEW_INVOICES_TO_SERVER = 'SEND_STORE_WEBVIEW_INVOICES_TO_SERVER';
export const UPDATE_STORE_CONNECTION_SCRAPE_AT = 'UPDATE_STORE_CONNECTION_SCRAPE_AT';

export type StoreRecord = { id: string; name?: string | null };

export const sendStoreWebviewInvoicesToServer = (payload: {
  store: StoreRecord;
  storeConnectionId: string;
  isScheduledTask?: boolean;
}) => ({ type: SEND_STORE_WEBVIEW_INVOICES_TO_SERVER, payload }) as const;

export const updateStoreConnectionScrapeAt = (payload: { storeConnectionId: string }) =>
  ({ type: UPDATE_STORE_CONNECTION_SCRAPE_AT, payload }) as const;
