import type { HeldProduct, HeldStore, ScreenTable } from '../core/navigation/routeParams';

type ProductFromPhotos = {
  barcodeScanUpc?: string;
  createPurchase?: boolean;
  pantryCategoryId?: string;
  onCreateProductMetaStepFinished?: (product: HeldProduct) => void;
};

type ReceiptPurpose = {
  onboarding?: boolean;
  /** What was ticked on the shopping list is on this receipt, so it leaves the list. */
  endsTrip?: boolean;
};

type ImportingStore = HeldStore & {
  nativeWebviewConnectEnabled?: boolean | null;
  nativeWebviewImportEnabled?: boolean | null;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    BarcodeScanner:
      | { scanType?: string; skipOpenAnimation?: boolean; pantryCategoryId?: string }
      | undefined;
    SimpleBarcodeScanner: {
      onProductScanned?: (product: HeldProduct, code: string) => void;
      onNoProduct?: (code: string) => void;
      /** Offered while nobody can tell whether the product is known. */
      onCreate?: (code: string) => void;
      skipSaveScan?: boolean;
    };
    ScanReceiptContainer: ReceiptPurpose | undefined;
    ScanReceiptLoadingContainer: ReceiptPurpose & { images: string[] };
    ScanProductContainer: ProductFromPhotos | undefined;
    ScanProductLoadingContainer: ProductFromPhotos & { images: string[] };
    ReviewReceiptContainer: { invoiceId: string; onboarding?: boolean };
    ImportReceiptItemsContainer: { invoiceId?: string; onboarding?: boolean } | undefined;
    ImportPurchasesContainer:
      | {
          purchaseIds?: string[];
          invoiceIds?: string[];
          store?: ImportingStore;
          onboarding?: boolean;
        }
      | undefined;
  }
}

export const scanningScreens = {
  BarcodeScanner: () => import('./screens/BarcodeScanner'),
  BarcodeScannerOnboarding: () => import('./screens/BarcodeScanner'),
  SimpleBarcodeScanner: () => import('./screens/SimpleBarcodeScanner'),
  ScanProductContainer: () => import('./screens/ScanProductContainer'),
  ScanProductLoadingContainer: () => import('./screens/ScanProductLoadingContainer'),
  ScanReceiptContainer: () => import('./screens/ScanReceiptContainer'),
  ScanReceiptLoadingContainer: () => import('./screens/ScanReceiptLoadingContainer'),
  ReviewReceiptContainer: () => import('./screens/ReviewReceiptContainer'),
  ImportReceiptItemsContainer: () => import('./screens/ImportReceiptItemsContainer'),
  ImportPurchasesContainer: () => import('./screens/ImportPurchasesContainer'),
} satisfies ScreenTable;
