import type { HeldProduct, ScreenTable } from '../core/navigation/routeParams';

type ProductFromPhotos = {
  barcodeScanUpc?: string;
  createPurchase?: boolean;
  onCreateProductMetaStepFinished?: (product: HeldProduct) => void;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    BarcodeScanner: { scanType?: string } | undefined;
    SimpleBarcodeScanner: {
      onProductScanned?: (product: HeldProduct, code: string) => void;
      onNoProduct?: (code: string) => void;
      skipSaveScan?: boolean;
    };
    ScanReceiptContainer: { onboarding?: boolean } | undefined;
    ScanReceiptLoadingContainer: { images: string[]; onboarding?: boolean };
    ScanProductContainer: ProductFromPhotos | undefined;
    ScanProductLoadingContainer: ProductFromPhotos & { images: string[] };
    ReviewReceiptContainer: { invoiceId: string; onboarding?: boolean };
    ImportReceiptItemsContainer: { invoiceId?: string; onboarding?: boolean } | undefined;
    ImportPurchasesContainer: { onboarding?: boolean } | undefined;
  }
}

export const scanningScreens: ScreenTable = {};
