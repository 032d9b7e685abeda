import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';
import { RecipeParallaxScrollView } from '../../components/common/RecipeParallaxScrollView';
import { ThemeButton } from '../../components/common/ThemeButton';
import type { RecipeLayoutProps } from '../recipeLayout';
import { RecipeActionsCard } from './RecipeActionsCard';
import { RecipeDescription } from './RecipeDescription';
import type { CheckedSteps } from './RecipeDirections';
import { RecipeHeader } from './RecipeHeader';
import { RecipeRemixedFrom } from './RecipeRemixedFrom';
import { RecipeStatsCard } from './RecipeStatsCard';
import { RecipeTabBar } from './RecipeTabBar';
import { RecipeTabContent } from './RecipeTabContent';
import { RecipePublisher, RecipeRatings, RecipeTitle } from './RecipeTitle';

const TABS = ['INGREDIENTS', 'DIRECTIONS'] as const;

/** The recipe screen in a narrow window. */
export function RecipeDetail(props: RecipeLayoutProps) {
  const { recipe, loading, imageUrls, ingredients, tabs, actions, measures } = props;
  const [checkedSteps, checkUncheckStep] = useState<CheckedSteps>({});
  const tabBar = {
    currentTab: tabs.currentTab,
    loading,
    onOpen: props.openTab,
    tabs: TABS,
  };
  return (
    <RecipeParallaxScrollView
      background
      getRef={scrollView => {
        tabs.scrollView.current = scrollView;
      }}
      imageUrls={imageUrls}
      key={props.currentScreenWidth}
      onScroll={props.onScroll}
      pageX={measures?.pageX}
      pageY={measures?.pageY}
      recipeId={recipe.id}
      renderHeaderCollapsed={() => <RecipeHeader {...props} />}
      renderHeaderExpanded={() => <RecipeHeader {...props} isOverPicture />}
      renderLowerImageContent={() => (
        <View style={styles.band}>
          <View style={styles.ratio}>
            <Text style={styles.ratioText}>{ingredients.groups.ingredientRatio}</Text>
            <Text style={styles.ratioLabel}>INGREDIENTS</Text>
          </View>
          <ThemeButton
            disabled={loading}
            icon={!loading && <FontAwesome color="white" name="plus" size={16} />}
            iconStyle={styles.addIcon}
            onPress={actions.addToShoppingList}
            style={[styles.add, loading && styles.loadingAdd]}
            text={loading ? 'Loading' : 'Add To'}
          />
        </View>
      )}
      renderSubHeader={() => tabs.isPinned && <RecipeTabBar {...tabBar} />}
      renderUpperImageContent={() => (
        <View pointerEvents="box-none" style={styles.title}>
          <RecipePublisher
            isOverPicture
            loading={loading}
            onPress={actions.openPublisher}
            recipe={recipe}
          />
          <RecipeTitle isOverPicture recipe={recipe} />
          <RecipeRatings isOverPicture recipe={recipe} />
        </View>
      )}
      smallImageFile={recipe.smallImageFile}
    >
      <View style={styles.content}>
        {loading ? (
          <FadingPlaceholder style={styles.placeholder} />
        ) : (
          <>
            <RecipeStatsCard recipe={recipe} />
            {!!recipe.copiedFrom && <RecipeRemixedFrom recipe={recipe.copiedFrom} />}
            <RecipeDescription onPress={actions.openPublisher} recipe={recipe} />
          </>
        )}
        <View onLayout={tabs.onLayout}>
          <RecipeTabBar {...tabBar} ref={tabs.bar} />
          <RecipeTabContent
            {...props}
            checkedSteps={checkedSteps}
            checkUncheckStep={checkUncheckStep}
          />
        </View>
        {!loading && <RecipeActionsCard onAdd={actions.addToShoppingList} recipe={recipe} />}
      </View>
    </RecipeParallaxScrollView>
  );
}

const styles = StyleSheet.create({
  title: { gap: 10, paddingBottom: 15, paddingHorizontal: 15 },
  band: { alignItems: 'center', flexDirection: 'row', gap: 15, height: 90, paddingHorizontal: 15 },
  ratio: { flex: 1, gap: 2 },
  ratioText: { color: 'white', fontFamily: 'Lato-Black', fontSize: 20 },
  ratioLabel: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 11, letterSpacing: 0.4 },
  add: { flexGrow: 0, marginTop: 0, width: 170 },
  loadingAdd: { backgroundColor: '#98A2B3' },
  addIcon: { marginRight: 8 },
  content: { backgroundColor: '#F2F4F7', gap: 5 },
  placeholder: { height: 80 },
});
