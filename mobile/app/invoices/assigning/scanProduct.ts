import { NavigationService } from '../../core/navigation/navigationService';
import type { HeldProduct } from '../../core/navigation/routeParams';
import { alert } from '../../platform/controls/alert';
import type { AssignedProduct } from '../receiptLine';

type Scanning = {
  onProduct: (product: AssignedProduct, barcode: string) => void;
  /** Called before the user is asked whether to create a product with the unknown barcode. */
  onNoProduct?: () => void;
};

/** The scanner and the form for new products return fewer fields than a search. */
const asAssigned = ({ id, productName, largeImageFile = null }: HeldProduct) => ({
  id,
  productName: productName ?? '',
  largeImageFile,
});

/** Opens the scanner to find a product, and offers to create it if its barcode is unknown. */
export function scanProduct({ onProduct, onNoProduct }: Scanning) {
  const create = (code: string) =>
    NavigationService.navigate('ScanProductContainer', {
      barcodeScanUpc: code,
      hideTabNav: true,
      onCreateProductMetaStepFinished: created => onProduct(asAssigned(created), code),
    });

  NavigationService.navigate('SimpleBarcodeScanner', {
    hideTabNav: true,
    skipSaveScan: true,
    onProductScanned: (found, code) => onProduct(asAssigned(found), code),
    onCreate: code => {
      onNoProduct?.();
      create(code);
    },
    onNoProduct: code => {
      onNoProduct?.();
      alert('', 'Product for UPC not found. Would you like to create a new product?', [
        { text: 'Create', onPress: () => create(code) },
        { text: 'Cancel', style: 'cancel' },
      ]);
    },
  });
}
