import { useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { HEADER_HEIGHT } from '../../components/headers/RecipeParallaxScrollView';
import { INITIAL_HEIGHT } from '../../components/hooks/useScreenWidth';
import { ImageSlideshow } from '../../components/pictures/ImageSlideshow';
import { useSlideshow } from '../../components/pictures/useSlideshow';
import { LINE_GRAY } from '../../core/theme/colors';
import { scrollsBehind } from '../../platform/screen/scrollsBehind';
import { RecipeStatsCard, StatsPlaceholder } from '../../recipes/components/RecipeStatsCard';
import type { RecipeLayoutProps } from '../recipeLayout';
import { RecipeActionsCard } from './RecipeActionsCard';
import { RecipeDescription } from './RecipeDescription';
import { RecipeHeader } from './RecipeHeader';
import { RecipeNutrition } from './RecipeNutrition';
import { RecipeRemixedFrom } from './RecipeRemixedFrom';
import { RecipeTabBar } from './RecipeTabBar';
import { RecipeTabContent } from './RecipeTabContent';
import { RecipePublisher, RecipeRatings, RecipeTitle } from './RecipeTitle';
import { RelatedRecipes } from './RelatedRecipes';

/** When the page is scrolled further than this, a line separates the header from the content. */
const HEADER_STANDS_ON_PAGE = 35;
/** More content is loaded this many window heights before the end. */
const END_IS_NEAR = 1.7;
const PICTURE = { widthInWindow: 0.442, heightInWidth: 1.147 };

function Pictures({ recipe, imageUrls, measures, currentScreenWidth }: RecipeLayoutProps) {
  const slideshow = useSlideshow(imageUrls.length);
  const width = currentScreenWidth * PICTURE.widthInWindow;
  return (
    <ImageSlideshow
      height={width * PICTURE.heightInWidth}
      imageUrls={imageUrls}
      pageX={measures?.pageX}
      pageY={measures?.pageY}
      recipeId={recipe.id}
      slideshow={slideshow}
      style={styles.pictures}
      width={width}
    />
  );
}

function useScrolling({ onScroll, related }: RecipeLayoutProps) {
  const [isCollapsed, setCollapsed] = useState(false);
  const endReachedForHeight = useRef(0);
  const follow = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize } = event.nativeEvent;
    setCollapsed(contentOffset.y > HEADER_STANDS_ON_PAGE);
    const isEndNear = contentSize.height - contentOffset.y < END_IS_NEAR * INITIAL_HEIGHT;
    if (isEndNear && contentSize.height !== endReachedForHeight.current) {
      endReachedForHeight.current = contentSize.height;
      related.readMore();
    }
    onScroll(event);
  };
  return { isCollapsed, follow };
}

/** The recipe screen in a wide window. */
export function RecipeDetailWide(props: RecipeLayoutProps) {
  const { recipe, loading, tabs, actions, related, currentScreenWidth } = props;
  const { isCollapsed, follow } = useScrolling(props);
  const hasNutrition = !!recipe.recipenutrientSet?.edges.length;
  const shown = [
    'INGREDIENTS' as const,
    'DIRECTIONS' as const,
    ...(hasNutrition ? (['NUTRITION'] as const) : []),
    'RATINGS' as const,
  ];
  return (
    <View style={styles.screen}>
      <View style={[styles.header, isCollapsed && styles.collapsedHeader]}>
        <RecipeHeader {...props} />
      </View>
      <View style={styles.page}>
        <ScrollView
          // On an upright tablet, a short recipe can hardly be scrolled.
          onContentSizeChange={(_, height) =>
            !loading && height < END_IS_NEAR * INITIAL_HEIGHT && related.show()
          }
          onScroll={follow}
          ref={tabs.setScrollView}
          scrollEventThrottle={200}
        >
          <View style={styles.upper}>
            <View style={styles.meta}>
              <View style={styles.titles}>
                <RecipePublisher
                  loading={loading}
                  onPress={actions.openPublisher}
                  recipe={recipe}
                />
                <RecipeTitle recipe={recipe} />
              </View>
              <RecipeDescription hideAuthor onPress={actions.openPublisher} recipe={recipe} />
              <View style={styles.titles}>
                <RecipeRatings recipe={recipe} />
              </View>
              {loading ? <StatsPlaceholder /> : <RecipeStatsCard recipe={recipe} />}
              {!loading && !hasNutrition && <RecipeNutrition recipe={recipe} />}
            </View>
            <Pictures {...props} key={currentScreenWidth} />
          </View>
          <View style={styles.actions}>
            {!loading && (
              <RecipeActionsCard
                onAdd={actions.openAddTo}
                onRemix={actions.remix}
                recipe={recipe}
              />
            )}
          </View>
          {!!recipe.copiedFrom && <RecipeRemixedFrom recipe={recipe.copiedFrom} />}
          {/* Android would remove this view, because it draws nothing itself, and couldn't
              measure it then. */}
          <View collapsable={false} onLayout={tabs.onLayout} ref={tabs.block}>
            <RecipeTabBar {...props} shown={shown} />
            <View style={styles.tab}>
              <RecipeTabContent {...props} />
            </View>
          </View>
          <View style={styles.related}>
            {related.isWanted && tabs.currentTab === 'INGREDIENTS' && (
              <RelatedRecipes {...related} />
            )}
          </View>
        </ScrollView>
        {tabs.isPinned && (
          <View ref={scrollsBehind} style={styles.pinnedTabs}>
            <RecipeTabBar {...props} shown={shown} />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  header: {
    borderBottomColor: 'white',
    borderBottomWidth: 2,
    height: HEADER_HEIGHT,
    justifyContent: 'center',
  },
  collapsedHeader: { borderBottomColor: LINE_GRAY },
  page: { flex: 1 },
  upper: { flexDirection: 'row', paddingRight: 20 },
  meta: { flex: 1, gap: 10, justifyContent: 'center' },
  titles: { gap: 10, paddingHorizontal: 20 },
  pictures: { borderRadius: 5, overflow: 'hidden' },
  actions: { alignSelf: 'center', height: 100, justifyContent: 'center', width: 408 },
  tab: { alignSelf: 'center', maxWidth: 800, width: '100%' },
  related: { paddingBottom: 100, paddingTop: 20 },
  pinnedTabs: { left: 0, position: 'absolute', right: 0, top: 0 },
});
