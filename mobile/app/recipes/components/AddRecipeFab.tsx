import { Fab, FabPlus } from '../../components/common/Fab';
import { ShowcaseElement } from '../../components/common/ShowcaseElement';
import { openNewRecipeOptions } from '../openNewRecipeOptions';

/** The round button that adds a recipe. */
export const AddRecipeFab = ({ isTourTarget }: { isTourTarget?: boolean }) => (
  <Fab accessibilityLabel="Add a recipe" onPress={openNewRecipeOptions}>
    <ShowcaseElement
      disabled={!isTourTarget}
      height={35}
      id="ADD_RECIPES_FAB"
      measureDelay={1000}
      onInteract={openNewRecipeOptions}
      tooltipOffsetY={35}
      tooltipPointerOffsetX={-15}
      tooltipText="Tap here to create or import your own recipes."
      width={35}
      xOffset={10}
      yOffset={13}
    >
      <FabPlus />
    </ShowcaseElement>
  </Fab>
);
