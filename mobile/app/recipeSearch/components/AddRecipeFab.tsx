import { TourFab } from '../../components/tours/TourFab';
import { openNewRecipeOptions } from '../../recipes/openNewRecipeOptions';

/** The round button that adds a recipe. */
export const AddRecipeFab = ({ isTourTarget = false }: { isTourTarget?: boolean }) => (
  <TourFab
    accessibilityLabel="Add a recipe"
    isTourTarget={isTourTarget}
    onPress={openNewRecipeOptions}
    tourId="ADD_RECIPES_FAB"
    tourText="Tap here to create or import your own recipes."
  />
);
