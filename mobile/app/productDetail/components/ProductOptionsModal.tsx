import type { ComponentProps } from 'react';
import { connect } from 'react-redux';
import { OptionsModal } from '../../components/common/OptionsModal';
import { closeModal, openModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import SelectPurchaseCategoriesModal from '../../pantry/components/SelectPurchaseCategoriesModal';
import type { Product } from '../../products/catalog/productsCatalog';

type Props = WithUserQuery & {
  closeModal: typeof closeModal;
  openModal: typeof openModal;
  product: Pick<Product, 'id' | 'publishedBy' | 'largeImageFile' | 'productImages'>;
  purchase?: ComponentProps<typeof SelectPurchaseCategoriesModal>['purchase'];
  /** Shows only the places to which the product can be added. */
  addTo?: boolean;
  isInShoppingList: boolean;
  isInPantry: boolean;
  isConsumed: boolean;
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

function ProductOptionsModalPure(props: Props) {
  const { product, purchase, addTo, isInShoppingList, isInPantry, isConsumed } = props;

  const closing = (action: () => void) => () => {
    action();
    props.closeModal();
  };

  if (addTo) {
    return (
      <OptionsModal
        name="ProductOptionsModal"
        options={[
          {
            title: 'Shopping List',
            icon: require('../../../assets/icons/shop.png'),
            iconStyle: { height: 30, width: 30 },
            func: closing(props.addToShoppingList),
          },
          {
            title: 'Pantry',
            icon: require('../../../assets/icons/tabBar/pantry-black.png'),
            iconStyle: { height: 23, width: 23 },
            func: closing(props.onCreatePurchase),
          },
          {
            title: 'Saved',
            icon: require('../../../assets/icons/recipe/label.png'),
            iconStyle: { height: 24, width: 25 },
            func: closing(props.toggleFavorite),
          },
          // The plan's sheet replaces this one, so it must not be closed here.
          {
            title: 'Meal Plan',
            icon: require('../../../assets/icons/tabBar/plan.png'),
            iconStyle: { height: 20, width: 20 },
            func: props.addProductToPlan,
          },
        ]}
        title="Add Product To"
      />
    );
  }

  const userId = props.userQuery.data?.me?.id;
  const isPublisher = Boolean(userId) && userId === product.publishedBy?.id;
  const hasNoPictures =
    (!product.largeImageFile || product.largeImageFile.includes('missing_icon')) &&
    !product.productImages?.length;
  return (
    <OptionsModal
      name="ProductOptionsModal"
      options={[
        isInShoppingList
          ? {
              title: 'Remove product from Shopping Cart',
              func: closing(props.removeFromShoppingList),
            }
          : { title: 'Add product to Shopping Cart', func: closing(props.addToShoppingList) },
        isInPantry && {
          title: 'Remove product from pantry',
          func: async () => {
            if (await props.onRemovePurchase()) props.closeModal();
          },
        },
        isConsumed && {
          title: 'Add product to pantry',
          func: closing(props.onCreatePurchase),
        },
        // The expiration sheet replaces this one, so it must not be closed here.
        isInPantry && { title: 'Edit expiration date', func: props.onEditExpDate },
        isPublisher && { title: 'Edit product details', func: closing(props.onEditProduct) },
        (isPublisher || hasNoPictures) && {
          title: 'Edit product images',
          func: closing(props.onEditProductImages),
        },
        isInPantry &&
          !!purchase && {
            title: 'Edit pantry categories',
            func: () =>
              props.openModal({ content: <SelectPurchaseCategoriesModal purchase={purchase} /> }),
          },
        {
          title: 'Report wrong information',
          warn: true,
          func: closing(() =>
            NavigationService.navigate('ReportContainer', {
              type: REPORT_TYPE.PRODUCT,
              id: product.id,
            }),
          ),
        },
      ]}
    />
  );
}

const ProductOptionsModal = connect(null, { closeModal, openModal })(
  withUserQuery(ProductOptionsModalPure),
);
ProductOptionsModal.displayName = 'ProductOptionsModal';
export default ProductOptionsModal;
