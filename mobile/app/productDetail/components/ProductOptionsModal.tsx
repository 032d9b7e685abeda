import type { ComponentProps } from 'react';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { answerOrWait } from '../../core/data/change';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { useSheet } from '../../core/sheets';
import { useUser } from '../../core/user/useUser';
import { SelectPurchaseCategoriesModal } from '../../pantry/components/SelectPurchaseCategoriesModal';
import type { Product } from '../../products/catalog/productsCatalog';

type Actions = {
  addToShoppingList: () => void;
  removeFromShoppingList: () => void;
  onCreatePurchase: () => void;
  /** Resolves to whether the purchase has been removed from the pantry. */
  onRemovePurchase: () => Promise<boolean>;
  onEditExpDate: () => void;
  onEditProduct: () => void;
  onEditProductImages: () => void;
  toggleFavorite: () => void;
  addProductToPlan: () => void;
};

type MenuProps = Actions & {
  product: Pick<Product, 'id'> &
    Partial<Pick<Product, 'publishedBy' | 'largeImageFile' | 'productImages'>>;
  /** Without a connection, what needs no more than the product's name is offered. */
  isRead: boolean;
  purchase?: ComponentProps<typeof SelectPurchaseCategoriesModal>['purchase'];
  isInShoppingList: boolean;
  isInPantry: boolean;
  isConsumed: boolean;
};

/** Returns a function that makes an option close the menu after its action. */
function useClosing() {
  const { closeSheet } = useSheet();
  return (action: () => void) => () => {
    action();
    closeSheet();
  };
}

/** The places to which the product can be added. */
function AddToMenu({ isRead, ...actions }: MenuProps) {
  const closing = useClosing();
  return (
    <OptionsModal
      name="ProductOptionsModal"
      options={[
        {
          title: 'Shopping List',
          icon: require('../../../assets/icons/shop.png'),
          iconStyle: { height: 30, width: 30 },
          func: closing(actions.addToShoppingList),
        },
        {
          title: 'Pantry',
          icon: require('../../../assets/icons/tabBar/pantry-black.png'),
          iconStyle: { height: 23, width: 23 },
          func: closing(actions.onCreatePurchase),
        },
        isRead && {
          title: 'Saved',
          icon: require('../../../assets/icons/recipe/label.png'),
          iconStyle: { height: 24, width: 25 },
          func: closing(actions.toggleFavorite),
        },
        // The plan's sheet replaces this one, so it must not be closed here.
        {
          title: 'Meal Plan',
          icon: require('../../../assets/icons/tabBar/plan.png'),
          iconStyle: { height: 20, width: 20 },
          func: actions.addProductToPlan,
        },
      ]}
      title="Add Product To"
    />
  );
}

function FullMenu({
  product,
  purchase,
  isInShoppingList,
  isInPantry,
  isConsumed,
  isRead,
  ...actions
}: MenuProps) {
  const { closeSheet, openSheet } = useSheet();
  const closing = useClosing();
  const userId = useUser()?.id;
  const isPublisher = Boolean(userId) && userId === product.publishedBy?.id;
  const hasNoPictures =
    (!product.largeImageFile || product.largeImageFile.includes('missing_icon')) &&
    !product.productImages?.length;

  const removePurchase = async () => {
    if (await answerOrWait(actions.onRemovePurchase())) closeSheet();
  };
  const report = () =>
    NavigationService.navigate('ReportContainer', { type: REPORT_TYPE.PRODUCT, id: product.id });

  return (
    <OptionsModal
      name="ProductOptionsModal"
      options={[
        isInShoppingList
          ? {
              title: 'Remove product from Shopping Cart',
              func: closing(actions.removeFromShoppingList),
            }
          : { title: 'Add product to Shopping Cart', func: closing(actions.addToShoppingList) },
        isInPantry && { title: 'Remove product from pantry', func: removePurchase },
        isConsumed && { title: 'Add product to pantry', func: closing(actions.onCreatePurchase) },
        // The expiration sheet replaces this one, so it must not be closed here.
        isInPantry && { title: 'Edit expiration date', func: actions.onEditExpDate },
        isPublisher && { title: 'Edit product details', func: closing(actions.onEditProduct) },
        (isPublisher || (isRead && hasNoPictures)) && {
          title: 'Edit product images',
          func: closing(actions.onEditProductImages),
        },
        isInPantry &&
          !!purchase && {
            title: 'Edit pantry categories',
            func: () => openSheet(<SelectPurchaseCategoriesModal purchase={purchase} />),
          },
        { title: 'Report wrong information', warn: true, func: closing(report) },
      ]}
    />
  );
}

type Props = MenuProps & {
  /** Shows only the places to which the product can be added. */
  addTo?: boolean;
};

export function ProductOptionsModal({ addTo, ...menu }: Props) {
  return addTo ? <AddToMenu {...menu} /> : <FullMenu {...menu} />;
}

ProductOptionsModal.displayName = 'ProductOptionsModal';
