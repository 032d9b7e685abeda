import type { HeldPoint } from '../platform/HoldAndDrag.types';
import type { RecipeCard } from './catalog/recipeFields';

/** The held card, as its menu draws it again and acts on it. */
export type HeldRecipeCard = {
  /** Where the menu draws its copy of the card, in the window. Includes the card's margins. */
  pageX: number;
  pageY: number;
  itemWidth: number;
  recipe: RecipeCard;
  recipeCollectionId?: string;
  fingerX: number;
  fingerY: number;
  numberOfColumns?: number;
  listWidth?: number;
  /** From 1. */
  recipePosition: number;
  /** For a recipe that isn't finished. */
  showOnlyDeleteButton: boolean;
  /** Opened by the other mouse button or the keyboard: it stays until something is chosen. */
  isPinned?: boolean;
};

type RecipeContextMenu = {
  show: (card: HeldRecipeCard) => void;
  onHighlightButton: (point: HeldPoint) => void;
  /** Does what the highlighted button says, when there is one. */
  hide: () => void;
  getVisible: () => boolean;
};

let menu: RecipeContextMenu | undefined;

export const setContextMenuRef = (mounted: RecipeContextMenu | null) => {
  menu = mounted ?? undefined;
};

/** The menu of a recipe card that is pressed and held; undefined until it is mounted. */
export const getContextMenuRef = () => menu;
