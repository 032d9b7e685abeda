import type { HeldPoint } from '../platform/controls/HoldAndDrag.types';
import type { RecipeCard } from './catalog/recipeFields';

/** The card that is held, with the data that its menu needs. */
export type HeldRecipeCard = {
  /**
   * The position in the window at which the menu draws a copy of the card, including its margins.
   */
  pageX: number;
  pageY: number;
  itemWidth: number;
  recipe: RecipeCard;
  recipeCollectionId?: string;
  fingerX: number;
  fingerY: number;
  numberOfColumns?: number;
  listWidth?: number;
  /** The position in the grid, starting at 1. */
  recipePosition: number;
  /** True for unfinished recipes. */
  showOnlyDeleteButton: boolean;
  /**
   * The menu was opened with the right mouse button or the keyboard, so it stays open until the
   * user chooses something.
   */
  isPinned?: boolean;
};

type RecipeContextMenu = {
  show: (card: HeldRecipeCard) => void;
  onHighlightButton: (point: HeldPoint) => void;
  /** Runs the action of the highlighted button, if any, and closes the menu. */
  hide: () => void;
  getVisible: () => boolean;
};

let menu: RecipeContextMenu | undefined;

export const setContextMenuRef = (mounted: RecipeContextMenu | null) => {
  menu = mounted ?? undefined;
};

/**
 * The menu for a recipe card that is pressed and held. It is undefined until it has been mounted.
 */
export const getContextMenuRef = () => menu;
