import { lazySheet } from '../components/sheets/lazySheet';
import { openModal } from '../core/actions/modalActions';
import { appStore } from '../core/store/appStore';

const ImportRecipeModal = lazySheet(
  'ImportRecipeModal',
  () => import('./components/ImportRecipeModal'),
);

/**
 * Opens the sheet that imports a recipe from the web. Without `url`, its field starts empty, even
 * if an address was copied.
 */
export const openRecipeImport = (url?: string) =>
  appStore.dispatch(openModal({ content: <ImportRecipeModal ignoreClipboard url={url} /> }));
