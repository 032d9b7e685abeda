import { loadLater } from '../../components/common/loadLater';

// Dragging categories into order takes more code than all other parts of the pantry.
export const EditPantryCategoriesListContainer = Object.assign(
  loadLater(() => import('./EditPantryCategoriesListContainer')),
  { displayName: 'EditPantryCategoriesListContainer' },
);
