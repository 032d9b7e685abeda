import { lazySheet } from '../components/sheets/lazySheet';
import { openSheet } from '../core/sheets';
import type { EditPlanItemProps } from './components/EditPlanCategoryItemModal';

const EditPlanCategoryItemModal = lazySheet(
  'EditPlanCategoryItemModal',
  () => import('./components/EditPlanCategoryItemModal'),
);

/** Opens the sheet that edits a planned item. */
export const onOpenEditModal = (props: EditPlanItemProps) =>
  openSheet(<EditPlanCategoryItemModal {...props} />);
