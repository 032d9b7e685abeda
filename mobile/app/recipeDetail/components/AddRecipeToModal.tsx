import { OptionsModal } from '../../components/sheets/OptionsModal';
import { type Addition, onAddToPlan, onAddToShoppingList } from '../../recipes/addRecipeTo';
import { onAddToCollections } from '../../recipes/onAddToCollections';

/**
 * Returns the menu entries that add a recipe to something, without their titles. They open their
 * own sheets, which replace the menu, so they must not close it.
 */
export const waysToAdd = (addition: Addition) => ({
  shoppingList: {
    icon: require('../../../assets/icons/shop.png'),
    iconStyle: { height: 30, width: 30 },
    func: () => onAddToShoppingList(addition),
  },
  collection: {
    icon: require('../../../assets/icons/recipe/label.png'),
    func: () => onAddToCollections(addition),
  },
  plan: {
    icon: require('../../../assets/icons/tabBar/plan.png'),
    iconStyle: { height: 21, width: 21 },
    func: () => onAddToPlan(addition),
  },
});

/** Shows the places to which a recipe can be added. */
export function AddRecipeToModal(addition: Addition) {
  const { shoppingList, collection, plan } = waysToAdd(addition);
  return (
    <OptionsModal
      name="RecipeOptionsModal"
      options={[
        { title: 'Shopping List', ...shoppingList },
        { title: 'Collection', ...collection },
        { title: 'Meal Plan', ...plan },
      ]}
      title="Add Recipe To"
    />
  );
}
AddRecipeToModal.displayName = 'RecipeOptionsModal';
