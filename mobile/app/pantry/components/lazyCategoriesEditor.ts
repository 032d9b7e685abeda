import { lazyComponent } from '../../components/waiting/lazyComponent';

// Loaded separately, because drag and drop needs more code than all other parts of the pantry.
export const EditPantryCategoriesListContainer = Object.assign(
  lazyComponent(() => import('./EditPantryCategoriesListContainer')),
  { displayName: 'EditPantryCategoriesListContainer' },
);
