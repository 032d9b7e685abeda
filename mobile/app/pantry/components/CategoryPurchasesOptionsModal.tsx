import type { ComponentProps } from 'react';
import { useDispatch } from 'react-redux';
import { OptionsModal } from '../../components/common/OptionsModal';
import { closeModal, openOptionsModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { askToDeleteAll } from '../askToDeleteAll';
import {
  type WithDeleteAllPurchases,
  withDeleteAllPurchasesMutation,
} from '../catalog/withPurchaseChanges';
import { PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT } from '../categoryTables';
import CreateCategoryContainer from './CreateCategoryContainer';

type Editor = ComponentProps<typeof CreateCategoryContainer>;

type Props = WithDeleteAllPurchases & {
  category: { node: NonNullable<Editor['category']> };
  onEdit?: Editor['onEdit'];
  /** The category has been emptied. */
  onDelete?: () => void;
};

/** What can be done with one pantry category. */
function CategoryPurchasesOptionsModal({ category, onEdit, onDelete, deleteAllPurchases }: Props) {
  const dispatch = useDispatch();
  const { id, name } = category.node;
  const productCategory = PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[name];
  const close = () => dispatch(closeModal());

  const onAdd = () => {
    NavigationService.navigate('CategoryProductsContainer', { category: productCategory });
    close();
  };

  const onEditCategory = () =>
    dispatch(
      openOptionsModal({
        content: (
          <CreateCategoryContainer
            category={category.node}
            close={close}
            onDelete={NavigationService.goBack}
            onEdit={onEdit}
          />
        ),
      }),
    );

  const onConfirmDelete = () =>
    askToDeleteAll({
      category: { id, name },
      deleteAllPurchases,
      onConfirm: close,
      onDeleted: onDelete,
    });

  return (
    <OptionsModal
      name="CategoryPurchasesOptionsModal"
      options={[
        productCategory && { title: `Add ${name}`, func: onAdd },
        { title: `Edit ${name}`, func: onEditCategory },
        { title: `Delete All Items in ${name}`, func: onConfirmDelete, warn: true },
      ]}
    />
  );
}

const Sheet = withDeleteAllPurchasesMutation(CategoryPurchasesOptionsModal);
export default Object.assign(Sheet, { displayName: 'CategoryPurchasesOptionsModal' });
