import { lazySheet, WaitingPage } from '../../components/sheets/lazySheet';

// Loaded separately, because drag and drop needs more code than all other parts of the pantry.
export const EditPantryCategoriesListContainer = lazySheet(
  'EditPantryCategoriesListContainer',
  () => import('./EditPantryCategoriesListContainer'),
  WaitingPage,
);
