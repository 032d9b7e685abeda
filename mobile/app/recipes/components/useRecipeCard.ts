import { useContext, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { INITIAL_WIDTH } from '../../components/hooks/useScreenWidth';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import type { RecipeCard } from '../catalog/recipeFields';
import { getContextMenuRef } from '../contextMenu';
import { offerToImportAgain } from '../failedImport';
import { ListZoomContext } from '../listZoom';

export type OpenedRecipe = {
  recipe: RecipeCard;
  /** The card's position in its grid, row by row, starting at 1. */
  recipePosition: number;
  /** The card's position in the window; undefined if it could not be measured. */
  measures?: RecipeCardMeasures;
};

export type CardProps = {
  item: { node: RecipeCard };
  /** The index of the card's row. */
  index?: number;
  /** The index of the card's column. */
  itemIndex?: number;
  numberOfColumns?: number;
  listWidth?: number;
  itemHeight?: number;
  /** The collection that the grid shows, if any. */
  recipeCollectionId?: string;
  showImportingState?: boolean;
  showReadyForReviewState?: boolean;
  showEditRecipePending?: boolean;
  showErrorState?: boolean;
  navToRecipeDetail?: (opened: OpenedRecipe) => void;
  /** Called instead of opening the review of an imported recipe. */
  navigateToReviewIngredientsContainer?: (recipeId: string) => void;
};

const LONGEST_DOUBLE_TAP_MS = 400;
/** After a tap on a card, its menu can't open for this long. */
const NO_MENU_AFTER_TAP_MS = 1000;

const getRecipePosition = ({ index = 0, itemIndex = 0, numberOfColumns = 2 }: CardProps) =>
  index * numberOfColumns + itemIndex + 1;

function getPictureHeight({ itemHeight, listWidth, numberOfColumns }: CardProps) {
  if (itemHeight) return itemHeight;
  if (numberOfColumns) return ((listWidth || INITIAL_WIDTH) / numberOfColumns) * 1.2;
  return INITIAL_WIDTH * 0.46 * 1.3;
}

export type UnfinishedState = 'failed' | 'importing' | 'readyForReview' | 'editPending';

function getUnfinishedState(props: CardProps): UnfinishedState | undefined {
  if (props.showErrorState) return 'failed';
  if (props.showImportingState) return 'importing';
  if (props.showReadyForReviewState) return 'readyForReview';
  return props.showEditRecipePending ? 'editPending' : undefined;
}

function reviewImport({ item, navigateToReviewIngredientsContainer }: CardProps) {
  const recipeId = item.node.id;
  if (navigateToReviewIngredientsContainer) {
    navigateToReviewIngredientsContainer(recipeId);
    return;
  }
  const navFrom = currentScreenName();
  const params = { hideTabNav: true, navFrom, recipeId };
  NavigationService.navigate('ReviewIngredientsContainer', params);
}

/** Returns the actions of a recipe card, and the ref by which it is measured. */
export function useRecipeCard(props: CardProps) {
  const { navToRecipeDetail, recipeCollectionId, numberOfColumns, listWidth } = props;
  const recipe = props.item.node;
  const list = useContext(ListZoomContext);
  const card = useRef<HostInstance>(null);
  const tappedAt = useRef(0);
  const [opacity, setItemOpacity] = useState(1);
  const recipePosition = getRecipePosition(props);
  const pictureHeight = getPictureHeight(props);
  const state = getUnfinishedState(props);

  const open = () => {
    track('VIEW_ITEM', { search_term: '', item_id: recipe.id, type: 'recipe' });
    if (!card.current) {
      navToRecipeDetail?.({ recipe, recipePosition });
      return;
    }
    card.current.measureInWindow((x, y, itemWidth) => {
      const place = { itemHeight: pictureHeight, itemWidth, pageX: x - 8, pageY: y };
      const zoom = list && { list, zoomInTransition: true };
      const measures = { ...place, listWidth, numberOfColumns, setItemOpacity, ...zoom };
      list?.zoomIn(measures);
      navToRecipeDetail?.({ recipe, recipePosition, measures });
    });
  };

  const tap = () => {
    const isSecondTap = Date.now() - tappedAt.current < LONGEST_DOUBLE_TAP_MS;
    tappedAt.current = Date.now();
    if (isSecondTap) return;
    if (state === 'failed') offerToImportAgain(recipe.id, recipeCollectionId);
    else if (state === 'readyForReview') {
      reviewImport(props);
    } else if (state === 'editPending') {
      NavigationService.navigate('CreateRecipeNameContainer', { recipe });
    } else if (state !== 'importing') open();
  };

  /**
   * Screen readers open the menu without a finger. It then appears around the middle of the card.
   */
  const openMenu = (finger?: { absoluteX: number; absoluteY: number }, isPinned = !finger) => {
    if (Date.now() - tappedAt.current < NO_MENU_AFTER_TAP_MS) return;
    triggerHapticFeedback();
    card.current?.measureInWindow((x, y, width) =>
      getContextMenuRef()?.show({
        fingerX: finger?.absoluteX ?? x + width / 2,
        fingerY: finger?.absoluteY ?? y + pictureHeight / 2,
        isPinned,
        itemWidth: width + 10,
        listWidth,
        numberOfColumns,
        pageX: x - 5,
        pageY: y,
        recipe,
        recipeCollectionId,
        recipePosition,
        showOnlyDeleteButton: !!state,
      }),
    );
  };

  return { card, opacity, pictureHeight, state, tap, openMenu };
}
