import { lazySheet } from '../components/sheets/lazySheet';
import { openSheet } from '../core/sheets';

const NewRecipeOptionsModal = lazySheet(
  'NewRecipeOptionsModal',
  () => import('./components/NewRecipeOptionsModal'),
);

/** Opens the sheet with all ways to add a recipe. */
export const openNewRecipeOptions = () => openSheet(<NewRecipeOptionsModal />);
