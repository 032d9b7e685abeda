import { useDispatch } from 'react-redux';
import { scrollPurcahsesListToTop } from '../../components/lists/ListScrollRegistry';
import { OptionsSheet } from '../../components/sheets/OptionsSheet';
import { startShowcaseFlow } from '../../core/actions/onboardingActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { useStoreRefresh } from '../../stores/useStoreRefresh';
import { askToDeleteAll } from '../askToDeleteAll';
import { EditPantryCategoriesListContainer } from './lazyCategoriesEditor';

const SHEET_LEAVES_MS = 250;
const TOUR_WAITS_MS = 500;

type Props = { onAdd: () => void };

/** The menu for the whole pantry. */
export function PurchasesOptionsModal({ onAdd }: Props) {
  const { closeSheet, openSheet } = useSheet();
  const dispatch = useDispatch();
  // The marks on the pantry's tab show what this reads.
  useStoreRefresh();

  const open = (route: 'InvoiceListContainer' | 'PurchaseHistorySearchContainer') => {
    NavigationService.navigate(route);
    closeSheet();
  };

  const watchTutorial = () => {
    closeSheet();
    // The tour points at the pantry's add button and at its first purchase.
    NavigationService.navigate('PurchaseSearchContainer');
    scrollPurcahsesListToTop();
    setTimeout(
      () => dispatch(startShowcaseFlow('SHOWCASE_PANTRY_FLOW_SETTINGS')),
      SHEET_LEAVES_MS + TOUR_WAITS_MS,
    );
  };

  const editCategories = () => openSheet(<EditPantryCategoriesListContainer />);

  return (
    <OptionsSheet
      onPressOutside={closeSheet}
      options={[
        {
          title: 'View Imported Receipts',
          icon: require('../../../assets/icons/shoppingList/receipt.png'),
          func: () => open('InvoiceListContainer'),
        },
        {
          title: 'Watch Pantry Tutorial',
          icon: require('../../../assets/icons/glyphs/hand.png'),
          func: watchTutorial,
        },
        {
          title: 'Add Items to Pantry',
          icon: require('../../../assets/icons/glyphs/add.png'),
          func: onAdd,
        },
        {
          title: 'Pantry History',
          icon: require('../../../assets/icons/glyphs/archived.png'),
          func: () => open('PurchaseHistorySearchContainer'),
        },
        {
          title: 'Edit Pantry Categories',
          icon: require('../../../assets/icons/categories.png'),
          func: editCategories,
        },
        {
          title: 'Delete All Items in Pantry',
          icon: require('../../../assets/icons/glyphs/trash.png'),
          iconStyle: { tintColor: WARNING_RED },
          warn: true,
          func: () => askToDeleteAll({ onConfirm: closeSheet }),
        },
      ]}
      title="Pantry Options"
    />
  );
}
PurchasesOptionsModal.displayName = 'PurchasesOptionsModal';
