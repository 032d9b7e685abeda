import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { LongList } from '../../components/lists/LongList';
import { Loading } from '../../components/waiting/Loading';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useLeaveWhenFailed } from '../../core/navigation/useLeaveWhenFailed';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { Review } from '../catalog/reviewsCatalog';
import { useAllReviews } from '../catalog/useReviews';
import { ReviewedPreview } from '../components/ReviewedPreview';
import { UserProfile } from '../components/UserProfile';
import { useReviewedThing } from '../useReviewedThing';

const keyOf = ({ node }: { node: Review }) => node.id;

const renderReview = ({ item: { node } }: { item: { node: Review } }) => (
  <View style={styles.row}>
    {/* The key resets the component, because the list reuses its rows for other reviews. */}
    <UserProfile key={node.id} review={node} user={node.user} />
  </View>
);

/** Lists all reviews of a recipe, product or plan by others. */
export default function ReviewsContainer({ route }: ScreenProps<'ReviewsContainer'>) {
  const reviewed = route.params ?? {};
  const thing = useReviewedThing(reviewed);
  const reviews = useAllReviews(reviewed);
  const { data: list, refetch, readMore } = reviews;
  useLeaveWhenFailed(reviews);

  return (
    <View style={styles.screen}>
      <SimpleHeader title="Reviews" />
      {list ? (
        <LongList
          data={list.edges}
          keyExtractor={keyOf}
          ListFooterComponent={
            <View style={styles.footer}>{list.pageInfo.hasNextPage && <Loading />}</View>
          }
          ListHeaderComponent={
            <View style={styles.preview}>
              <ReviewedPreview {...thing} />
            </View>
          }
          readMore={readMore}
          refreshControl={<RefreshControl onRefresh={refetch} />}
          renderItem={renderReview}
        />
      ) : (
        <Loading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  preview: { padding: 15 },
  row: { marginHorizontal: 15 },
  footer: { height: 100 },
});
