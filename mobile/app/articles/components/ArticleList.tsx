import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { useScreenWidth } from '../../components/common/useScreenWidth';
import { WhenKnown } from '../../components/common/WhenKnown';
import { TEXTS } from '../../core/theme/texts';
import type { ArticleEdge } from '../catalog/articlesCatalog';
import {
  ARTICLE_ITEM_PADDING,
  ARTICLE_ITEMS_CONTAINER_WIDTH,
  ARTICLE_WIDE_IMAGE_WIDTH,
  ArticleItem,
} from './ArticleItem';

/** What `usePages` returns for a list of articles. */
type Pages = {
  data?: { edges: readonly ArticleEdge[]; pageInfo: { hasNextPage: boolean | null } };
  error?: unknown;
  refetch: () => unknown;
  readMore: () => unknown;
};

const getKey = ({ node }: ArticleEdge) => node.id;

type Props = { articles: Pages; ListEmptyComponent?: ReactElement };

/** Shows up to three articles side by side, and a note at the end of the list. */
export function ArticleList({ articles, ListEmptyComponent }: Props) {
  const { currentScreenWidth, isWideScreen } = useScreenWidth();
  const itemWidth = ARTICLE_WIDE_IMAGE_WIDTH + 2 * ARTICLE_ITEM_PADDING;
  const listWidth = Math.min(currentScreenWidth, ARTICLE_ITEMS_CONTAINER_WIDTH);
  const columns = isWideScreen ? Math.max(1, Math.floor(listWidth / itemWidth)) : 1;
  const width = listWidth / columns - 2 * ARTICLE_ITEM_PADDING;
  return (
    <WhenKnown query={articles}>
      {({ edges, pageInfo }) => (
        <FlashList
          contentContainerStyle={styles.content}
          data={edges}
          extraData={width}
          key={columns}
          keyExtractor={getKey}
          ListEmptyComponent={ListEmptyComponent}
          ListFooterComponent={
            pageInfo.hasNextPage ? (
              <Loading />
            ) : edges.length > 0 ? (
              <Text style={styles.end}>{"That's all the articles in this list"}</Text>
            ) : null
          }
          numColumns={columns}
          onEndReached={articles.readMore}
          onEndReachedThreshold={0.5}
          renderItem={({ item }) => (
            <ArticleItem hideTags={!isWideScreen} item={item} width={width} />
          )}
          style={[styles.list, { width: listWidth }]}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  list: { alignSelf: 'center' },
  content: { paddingBottom: 60 },
  end: { ...TEXTS.note, paddingVertical: 40, textAlign: 'center' },
});
