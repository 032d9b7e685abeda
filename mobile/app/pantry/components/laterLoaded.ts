import { loadLater } from '../../components/waiting/loadLater';

// Loaded separately, because drag and drop needs more code than all other parts of the pantry.
export const EditPantryCategoriesListContainer = Object.assign(
  loadLater(() => import('./EditPantryCategoriesListContainer')),
  { displayName: 'EditPantryCategoriesListContainer' },
);
