import { useEffect } from 'react';
import { OptionsSheet } from '../../components/sheets/OptionsSheet';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';

type Props = { onBarcode: () => void; onWrite: () => void };

const ICON = { height: 22, tintColor: 'black', width: 22 };

/** Lists all ways to add something to the shopping list. */
export function AddToShoppingListOptionsModal({ onBarcode, onWrite }: Props) {
  const { closeSheet: close } = useSheet();
  useEffect(() => track('OPEN_ADD_SHOPPING_LIST_MODAL'), []);

  const searchProducts = (
    event: Parameters<typeof track>[0],
    initialTab?: 'PAST PURCHASES' | 'SAVED',
  ) => {
    NavigationService.navigate('PlanProductsSearchContainer', {
      addingTo: 'CART',
      hideTabNav: true,
      ...(initialTab && { initialTab }),
    });
    close();
    track(event);
  };

  return (
    <OptionsSheet
      onPressOutside={() => {
        track('CLOSE_ADD_SHOPPING_LIST_MODAL_NOTHING_PRESSED');
        close();
      }}
      options={[
        {
          title: 'Write a list item',
          icon: require('../../../assets/icons/edit-pen.png'),
          iconStyle: ICON,
          func: () => {
            track('WRITE_NEW_SHOPPING_LIST_ITEM_PRESSED');
            onWrite();
            close();
          },
        },
        {
          title: 'Past purchases',
          icon: require('../../../assets/icons/history-hand.png'),
          iconStyle: ICON,
          func: () => searchProducts('PAST_PURCHASES_SHOPPING_LIST_ITEM_PRESSED', 'PAST PURCHASES'),
        },
        {
          title: 'Saved products',
          icon: require('../../../assets/icons/recipe/label.png'),
          iconStyle: ICON,
          func: () => searchProducts('SAVED_PRODUCTS_SHOPPING_LIST_ITEM_PRESSED', 'SAVED'),
        },
        {
          title: 'Browse the grocery store',
          icon: require('../../../assets/icons/store.png'),
          iconStyle: ICON,
          func: () => searchProducts('BROWSE_SHOPPING_LIST_ITEM_PRESSED'),
        },
        {
          title: 'Scan a product barcode',
          icon: require('../../../assets/icons/barcode.png'),
          iconStyle: ICON,
          func: () => {
            onBarcode();
            close();
            track('SCAN_BARCODE_SHOPPING_LIST_ITEM_PRESSED');
          },
        },
      ]}
      title="Add To Shopping List"
    />
  );
}
AddToShoppingListOptionsModal.displayName = 'AddToShoppingListOptionsModal';
