import { useEffect } from 'react';
import { OptionsSheet } from '../../components/sheets/OptionsSheet';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { CreateRecipeCollectionContainer } from './CreateRecipeCollectionContainer';
import { ImportRecipeModal } from './ImportRecipeModal';

const ICON = { height: 21, tintColor: 'black', width: 21 };

const TOUR_TARGET = {
  hOffset: -16,
  measureDelay: 1000,
  rectangle: true,
  wOffset: -16,
  xOffset: 8,
  yOffset: 8,
};

/** Lists all ways to add a recipe. */
export function NewRecipeOptionsModal() {
  const { closeSheet, openSheet } = useSheet();
  useEffect(() => track('OPEN_ADD_RECIPE_MODAL'), []);

  return (
    <OptionsSheet
      onPressOutside={() => {
        track('CLOSE_ADD_RECIPE_MODAL_NOTHING_PRESSED');
        closeSheet();
      }}
      options={[
        {
          title: 'Scan a recipe',
          icon: require('../../../assets/icons/camera.png'),
          iconStyle: ICON,
          tourTarget: {
            ...TOUR_TARGET,
            id: 'IMPORT_RECIPE_FROM_PHOTO',
            tooltipText: 'Take a picture of a recipe and it will import to Larderix.',
          },
          func: () => {
            track('SCAN_A_RECIPE');
            NavigationService.navigate('ImportRecipeFromImageContainer', { hideTabNav: true });
            closeSheet();
          },
        },
        {
          title: 'Import a recipe from the web',
          icon: require('../../../assets/icons/recipe/import.png'),
          iconStyle: ICON,
          tourTarget: {
            ...TOUR_TARGET,
            id: 'IMPORT_RECIPE_FROM_WEB',
            tooltipText: 'Copy the URL of a recipe website and it will import to Larderix.',
          },
          func: () => {
            track('IMPORT_RECIPE_FROM_WEB_PRESSED');
            openSheet(<ImportRecipeModal />);
          },
        },
        {
          title: 'Write a new recipe',
          icon: require('../../../assets/icons/edit.png'),
          iconStyle: ICON,
          func: () => {
            track('WRITE_NEW_RECIPE_PRESSED');
            NavigationService.navigate('CreateRecipeNameContainer');
            closeSheet();
          },
        },
        {
          title: 'Create a recipe collection',
          icon: require('../../../assets/icons/glyphs/add.png'),
          iconStyle: ICON,
          func: () => {
            track('CREATE_RECIPE_COLLECTION_PRESSED');
            openSheet(<CreateRecipeCollectionContainer />);
          },
        },
      ]}
      title="Add A Recipe"
    />
  );
}

NewRecipeOptionsModal.displayName = 'NewRecipeOptionsModal';
