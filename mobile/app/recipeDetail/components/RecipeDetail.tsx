import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { RecipeParallaxScrollView } from '../../components/headers/RecipeParallaxScrollView';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { WhenNear } from '../../components/waiting/WhenNear';
import { FAINT_GRAY, GROUND_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { RecipeStatsCard, StatsPlaceholder } from '../../recipes/components/RecipeStatsCard';
import { UserReviews } from '../../reviews/components/UserReviews';
import type { RecipeLayoutProps } from '../recipeLayout';
import { RecipeActionsCard } from './RecipeActionsCard';
import { RecipeDescription } from './RecipeDescription';
import { RecipeHeader } from './RecipeHeader';
import { RecipeNutrition } from './RecipeNutrition';
import { RecipeRemixedFrom } from './RecipeRemixedFrom';
import { RecipeTabBar } from './RecipeTabBar';
import { RecipeTabContent } from './RecipeTabContent';
import { RecipeTips } from './RecipeTips';
import { RecipePublisher, RecipeRatings, RecipeTitle } from './RecipeTitle';
import { RelatedRecipes } from './RelatedRecipes';

const TABS = ['INGREDIENTS', 'DIRECTIONS'] as const;

/** Many dishes lie on white plates, before which the publisher's name could hardly be read. */
const VEIL_BEHIND_TITLE = {
  colors: ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.35)', 'rgba(0, 0, 0, 0)'],
  locations: [0, 0.36, 1],
} as const;

const Ratio = ({ ratio }: { ratio: string }) => (
  <View style={styles.ratio}>
    {!!ratio && (
      <>
        <Text style={styles.ratioText}>{ratio}</Text>
        <Text style={styles.ratioLabel}>INGREDIENTS</Text>
      </>
    )}
  </View>
);

/** The recipe screen in a narrow window. */
export function RecipeDetail(props: RecipeLayoutProps) {
  const { recipe, loading, actions, measures, related } = props;
  // The other tabs of a wide window are shown below these two here, so none of them can be open.
  const currentTab = TABS.find(tab => tab === props.tabs.currentTab) ?? 'INGREDIENTS';
  const tabs = { ...props.tabs, currentTab };
  const titled = { isOverPicture: true, recipe };
  return (
    <RecipeParallaxScrollView
      background
      getRef={tabs.setScrollView}
      imageUrls={props.imageUrls}
      key={props.currentScreenWidth}
      onEndReached={related.readMore}
      onScroll={props.onScroll}
      pageX={measures?.pageX}
      pageY={measures?.pageY}
      recipeId={recipe.id}
      renderHeaderCollapsed={() => <RecipeHeader {...props} />}
      renderHeaderExpanded={() => <RecipeHeader {...props} isOverPicture />}
      renderLowerImageContent={() => (
        <View style={styles.band}>
          <Ratio ratio={props.ingredients.groups.ingredientRatio} />
          <ThemeButton
            disabled={loading}
            icon={!loading && <FontAwesome color="white" name="plus" size={16} />}
            iconStyle={styles.addIcon}
            onPress={actions.openAddTo}
            style={[styles.add, loading && styles.loadingAdd]}
            text={loading ? 'Loading' : 'Add To'}
          />
        </View>
      )}
      renderSubHeader={() => tabs.isPinned && <RecipeTabBar {...props} shown={TABS} tabs={tabs} />}
      renderUpperImageContent={() => (
        <View pointerEvents="box-none" style={styles.title}>
          <LinearGradient {...VEIL_BEHIND_TITLE} pointerEvents="none" style={styles.veil} />
          <RecipePublisher {...titled} loading={loading} onPress={actions.openPublisher} />
          <RecipeTitle {...titled} />
          <RecipeRatings {...titled} />
        </View>
      )}
      smallImageFile={recipe.smallImageFile}
      zoomInTransition={measures?.zoomInTransition}
    >
      <View style={styles.content}>
        {loading ? <StatsPlaceholder /> : <RecipeStatsCard recipe={recipe} />}
        {!!recipe.copiedFrom && <RecipeRemixedFrom recipe={recipe.copiedFrom} />}
        <RecipeDescription onPress={actions.openPublisher} recipe={recipe} />
        <View onLayout={tabs.onLayout} ref={tabs.block} style={styles.white}>
          <RecipeTabBar {...props} shown={TABS} tabs={tabs} />
          <AfterFirstFrame>
            <RecipeTabContent {...props} tabs={tabs} />
          </AfterFirstFrame>
        </View>
        {!loading && (
          <AfterFirstFrame>
            <RecipeActionsCard onAdd={actions.openAddTo} onRemix={actions.remix} recipe={recipe} />
            <WhenNear>
              <UserReviews recipe={recipe} recipeId={recipe.id} />
              <RecipeNutrition recipe={recipe} />
              <RecipeTips recipe={recipe} />
            </WhenNear>
          </AfterFirstFrame>
        )}
        <View style={[styles.white, styles.related]}>
          {related.isWanted && <RelatedRecipes {...related} />}
        </View>
      </View>
    </RecipeParallaxScrollView>
  );
}

const styles = StyleSheet.create({
  title: { gap: 10, paddingBottom: 15, paddingHorizontal: 15 },
  veil: { bottom: 0, left: 0, position: 'absolute', right: 0, top: '-50%' },
  band: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 15,
    minHeight: 90,
    paddingHorizontal: 15,
  },
  ratio: { flex: 1, gap: 2 },
  ratioText: { color: 'white', fontFamily: 'Lato-Black', fontSize: 20 },
  ratioLabel: { ...TEXTS.mark, letterSpacing: 0.4 },
  add: { flexGrow: 0, marginTop: 0, width: 170 },
  loadingAdd: { backgroundColor: FAINT_GRAY },
  addIcon: { marginRight: 8 },
  content: { backgroundColor: GROUND_GRAY, gap: 5 },
  white: { backgroundColor: 'white' },
  related: { minHeight: 300, paddingBottom: 100, paddingTop: 20 },
});
