import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import {
  ARTICLE_ITEM_PADDING,
  ARTICLE_ITEMS_CONTAINER_WIDTH,
  ARTICLE_WIDE_IMAGE_WIDTH,
} from './ArticleItem';

/** Returns how many articles fit side by side, and the width of each picture. */
export function useArticleGrid() {
  const { currentScreenWidth, isWideScreen } = useScreenWidth();
  const itemWidth = ARTICLE_WIDE_IMAGE_WIDTH + 2 * ARTICLE_ITEM_PADDING;
  const gridWidth = Math.min(currentScreenWidth, ARTICLE_ITEMS_CONTAINER_WIDTH);
  const columns = isWideScreen ? Math.max(1, Math.floor(gridWidth / itemWidth)) : 1;
  const pictureWidth = gridWidth / columns - 2 * ARTICLE_ITEM_PADDING;
  return { isWideScreen, gridWidth, columns, pictureWidth };
}
