import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { TEXTS } from '../../core/theme/texts';
import type { ArticleEdge } from '../catalog/articlesCatalog';
import { ArticleItem } from './ArticleItem';
import { useArticleGrid } from './useArticleGrid';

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
  const { isWideScreen, gridWidth, columns, pictureWidth } = useArticleGrid();
  return (
    <WhenKnown query={articles}>
      {({ edges, pageInfo }) => (
        <FlashList
          contentContainerStyle={styles.content}
          data={edges}
          extraData={pictureWidth}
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
            <ArticleItem hideTags={!isWideScreen} item={item} width={pictureWidth} />
          )}
          style={[styles.list, { width: gridWidth }]}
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
