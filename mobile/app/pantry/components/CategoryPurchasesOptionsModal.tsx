import type { ComponentProps } from 'react';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { askToDeleteAll } from '../askToDeleteAll';
import { usePantryCategories } from '../catalog/usePantryCategories';
import { PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT } from '../categoryTables';
import { CreateCategoryContainer } from './CreateCategoryContainer';

type Editor = ComponentProps<typeof CreateCategoryContainer>;

type Props = {
  category: { node: NonNullable<Editor['category']> };
  onEdit?: Editor['onEdit'];
  /** Called after the category has been emptied or deleted. */
  onDelete?: () => void;
};

/** The menu for one pantry category. */
export function CategoryPurchasesOptionsModal({ category: { node }, onEdit, onDelete }: Props) {
  const { closeSheet, openSheet } = useSheet();
  const { id } = node;
  // A housemate may rename the category while this menu is open.
  const listed = usePantryCategories().data?.edges.find(category => category.node.id === id);
  const { name, position } = listed?.node ?? node;
  const productCategory = PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[name];

  const onAdd = () => {
    NavigationService.navigate('CategoryProductsContainer', {
      category: productCategory,
      pantryCategoryId: id,
    });
    closeSheet();
  };

  const onEditCategory = () =>
    openSheet(
      <CreateCategoryContainer
        category={{ ...node, name, position }}
        onDelete={onDelete}
        onEdit={onEdit}
      />,
    );

  const onConfirmDelete = () =>
    askToDeleteAll({
      category: { id, name },
      onConfirm: () => {
        closeSheet();
        onDelete?.();
      },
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

CategoryPurchasesOptionsModal.displayName = 'CategoryPurchasesOptionsModal';
