import type { ImageSourcePropType, ImageStyle } from 'react-native';
import { track } from '../core/analytics/track';
import { currentScreenName } from '../core/navigation/navigationState';
import { onAddToPlan, onAddToShoppingList } from './addRecipeTo';
import type { HeldRecipeCard } from './contextMenu';
import { onAddToCollections } from './onAddToCollections';
import { onRemoveFromCollectionPrompt } from './removeFromCollection';

/** These names are also used in the analytics. */
export type ContextMenuActionType =
  'addToCollection' | 'addToShoppingList' | 'addToPlan' | 'removeFromCollection';

type ContextMenuAction = {
  name: string;
  source: ImageSourcePropType;
  /** The picture may need a margin to look centred. */
  style: Pick<ImageStyle, 'height' | 'width' | 'marginLeft'>;
  shouldRender?: (recipeCollectionId?: string) => boolean;
  func: (card: HeldRecipeCard) => void;
};

const additionOf = ({ recipe, recipePosition }: HeldRecipeCard) => ({
  recipe,
  recipePosition,
  location: 'list_view',
});

export const RecipeContextMenuAction: Record<ContextMenuActionType, ContextMenuAction> = {
  addToCollection: {
    name: 'Save To\nCollection',
    source: require('../../assets/icons/recipe/label.png'),
    style: { height: 33, width: 33 },
    func: card => onAddToCollections(additionOf(card)),
  },
  addToShoppingList: {
    name: 'Add To\nShopping List',
    source: require('../../assets/icons/shop.png'),
    style: { height: 40, marginLeft: 4, width: 40 },
    func: card => onAddToShoppingList(additionOf(card)),
  },
  addToPlan: {
    name: 'Add To\nMeal Plan',
    source: require('../../assets/icons/tabBar/plan.png'),
    style: { height: 30, marginLeft: -2, width: 30 },
    func: card => onAddToPlan(additionOf(card)),
  },
  removeFromCollection: {
    name: 'Remove From\nCollection',
    source: require('../../assets/icons/close.png'),
    style: { height: 24, marginLeft: -2, width: 24 },
    shouldRender: recipeCollectionId => !!recipeCollectionId,
    func: ({ recipe, recipeCollectionId }) =>
      onRemoveFromCollectionPrompt(recipe, recipeCollectionId),
  },
};

const ALL = Object.keys(RecipeContextMenuAction) as ContextMenuActionType[];

export const getVisibleActions = ({
  showOnlyDeleteButton,
  recipeCollectionId,
}: HeldRecipeCard): ContextMenuActionType[] =>
  showOnlyDeleteButton
    ? ['removeFromCollection']
    : ALL.filter(type => RecipeContextMenuAction[type].shouldRender?.(recipeCollectionId) ?? true);

export function runContextMenuAction(type: ContextMenuActionType, card: HeldRecipeCard) {
  track('RECIPE_CONTEXT_MENU_ACTION', {
    screen_name: currentScreenName(),
    type,
    recipe_id: card.recipe.id,
    recipe_position: card.recipePosition,
  });
  RecipeContextMenuAction[type].func(card);
}
