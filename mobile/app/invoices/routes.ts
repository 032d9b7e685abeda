import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    InvoiceListContainer: { storeId?: string } | undefined;
    InvoiceDetailsContainer: { invoice: { id: string; storeName?: string | null } };
  }
}

export const invoiceScreens = {
  InvoiceListContainer: () => import('./screens/InvoiceListContainer'),
  InvoiceDetailsContainer: () => import('./screens/InvoiceDetailsContainer'),
} satisfies ScreenTable;
