import { useDispatch } from 'react-redux';
import { OptionsSheet } from '../../components/sheets/OptionsSheet';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { useStoreRefresh } from '../../stores/useStoreRefresh';

type Props = {
  navToAddNew: () => void;
  toggleBarcodeScanner: () => void;
  addNewCategory: () => void;
};

const SMALL_ICON = { height: 21, tintColor: 'black', width: 21 };
const ICON = { height: 24, tintColor: 'black', width: 24 };

const BARCODE_TARGET = {
  id: 'SCAN_PRODUCT_BARCODE',
  tooltipText: 'The barcode scanner is a great way to quickly add your spices.',
  measureDelay: 1000,
  xOffset: 8,
  yOffset: 8,
  wOffset: -16,
  hOffset: -16,
  rectangle: true,
} as const;

/** Lists all ways to add products to the pantry. */
export function AddPurchasesOptionsModal({
  navToAddNew,
  toggleBarcodeScanner,
  addNewCategory,
}: Props) {
  const { closeSheet } = useSheet();
  const dispatch = useDispatch();
  // The marks on the pantry's tab show what this reads.
  useStoreRefresh();

  return (
    <OptionsSheet
      onPressOutside={() => {
        track('CLOSE_ADD_PANTRY_MODAL_NOTHING_PRESSED');
        closeSheet();
      }}
      options={[
        {
          title: 'Scan receipt',
          icon: require('../../../assets/icons/shoppingList/receipt.png'),
          iconStyle: SMALL_ICON,
          // The receipt camera closes this sheet when it opens.
          func: () => NavigationService.navigate('ScanReceiptContainer', { hideTabNav: true }),
        },
        {
          title: 'Import from grocery store account',
          icon: require('../../../assets/icons/store.png'),
          iconStyle: SMALL_ICON,
          func: () => {
            track('CONNECT_GROCERY_STORE_ACCOUNT');
            dispatch(startOnboardingStep('STORES_REQUESTED', { cameFromProfile: true }));
            closeSheet();
          },
        },
        {
          title: 'Scan a product barcode',
          icon: require('../../../assets/icons/barcode.png'),
          iconStyle: SMALL_ICON,
          tourTarget: BARCODE_TARGET,
          func: () => {
            track('SCAN_BARCODE_PRODUCT');
            toggleBarcodeScanner();
            closeSheet();
          },
        },
        {
          title: 'Common ingredients & search',
          icon: require('../../../assets/icons/search.png'),
          iconStyle: SMALL_ICON,
          func: () => {
            track('BROWSE_PANTRY_CATEGORIES');
            navToAddNew();
            closeSheet();
          },
        },
        {
          title: 'Manually create new product',
          icon: require('../../../assets/icons/edit-pen.png'),
          iconStyle: SMALL_ICON,
          func: () => {
            NavigationService.navigate('CreateProductContainer', {
              createPurchase: true,
              hideTabNav: true,
            });
            closeSheet();
          },
        },
        {
          title: 'Add new pantry category or location',
          icon: require('../../../assets/icons/categories.png'),
          iconStyle: ICON,
          func: addNewCategory,
        },
      ]}
      title="Add To Pantry"
    />
  );
}
AddPurchasesOptionsModal.displayName = 'AddPurchasesOptionsModal';
