import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import { LeftTitleHeader } from '../../components/headers/LeftTitleHeader';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { LongList } from '../../components/lists/LongList';
import { Explanation } from '../../components/sheets/Explanation';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { ADDING_TO } from '../../core/navigation/addingTo';
import type { HeldProduct, HeldRecipe, ScreenProps } from '../../core/navigation/routeParams';
import { useAvailablePlanItems } from '../../plans/catalog/useAvailablePlanItems';
import {
  usePlanCategoryCollections,
  usePlanCategoryPastPurchases,
} from '../../plans/catalog/usePlans';
import { PlanSelectedItemsBar } from '../../plans/components/PlanSelectedItemsBar';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import {
  CollectionRowContainer,
  CollectionRowContainerPure,
} from '../../recipeSearch/components/CollectionRowContainer';
import { useRecipesForPlanCategory } from '../../recipes/catalog/useRecipeSets';

type Screen = ScreenProps<'PlanCategoryCollectionListContainer'>;
type Collection = NonNullable<
  ReturnType<typeof usePlanCategoryCollections>['data']
>['edges'][number];

/** The position of a tile, for the analytics. */
type Place = { rowTitle: string; rowPosition: number };

const keyOf = ({ node }: Collection) => node.id;

/**
 * The props that all rows of tiles share. The tiles add to the plan on screen, and show what it
 * contains.
 */
function useTiles(navigation: Screen['navigation']) {
  const added = useAvailablePlanItems();
  const record = ({ rowTitle, rowPosition }: Place) => ({
    screen: 'PlanCategoryCollectionListContainer',
    row_title: rowTitle,
    row_position: rowPosition,
  });
  return {
    ...added,
    addingTo: ADDING_TO.PLAN,
    noSeeAll: true,
    useQuantities: true,
    navToProductDetail: ({
      product,
      productPosition,
      ...place
    }: Place & { product: HeldProduct; productPosition: number }) => {
      navigation.push('ProductContainer', { node: { product } });
      track('SELECTED_PRODUCT', { ...record(place), product_position: productPosition });
    },
    navToRecipeDetail: ({
      recipe,
      recipePosition,
      ...place
    }: Place & { recipe: HeldRecipe; recipePosition: number }) => {
      navigation.push('RecipeContainer', { recipe });
      track('SELECTED_RECIPE', {
        ...record(place),
        recipe_position: recipePosition,
        recipe_id: recipe.id,
      });
    },
  };
}
type Tiles = ReturnType<typeof useTiles>;

/** Recipes and products that the household has used for this category before. */
function OwnRows({ planCategoryId, tiles }: { planCategoryId: string; tiles: Tiles }) {
  const recipes = useRecipesForPlanCategory(planCategoryId);
  const purchases = usePlanCategoryPastPurchases(planCategoryId);
  return (
    <>
      {!(recipes.error && !recipes.data) && (
        <CollectionRowContainerPure
          {...tiles}
          collectionItems={
            recipes.data && {
              ...recipes.data,
              edges: recipes.data.edges.map(({ node }) => ({
                node: { id: node.id, recipe: node, product: null },
              })),
            }
          }
          fakeCollection
          index={0}
          readMore={recipes.readMore}
          title="Your Recipes"
        />
      )}
      <CollectionRowContainerPure
        {...tiles}
        collectionItems={
          purchases.data && {
            ...purchases.data,
            edges: purchases.data.edges.map(({ node: { id, product } }) => ({
              node: { id, recipe: null, product },
            })),
          }
        }
        fakeCollection
        index={0}
        readMore={purchases.readMore}
        title="Past Purchases"
      />
    </>
  );
}

/** Suggests recipes and products for one category of a plan. */
export default function PlanCategoryCollectionListContainer({ navigation, route }: Screen) {
  const { planCategoryId, planCategoryName } = route.params;
  const collections = usePlanCategoryCollections(planCategoryId);
  const tiles = useTiles(navigation);

  const search = () => navigation.navigate('PlanCategorySearchContainer', route.params);
  const renderCollection = useLatestCallback(
    ({ item: { node }, index }: { item: Collection; index: number }) => (
      <CollectionRowContainer
        {...tiles}
        collectionId={node.collection.id}
        index={index}
        title={node.collection.title}
      />
    ),
  );
  return (
    <View style={styles.screen}>
      <LeftTitleHeader
        backButton
        noBorder
        rightButtons={
          <TouchableOpacity
            accessibilityLabel="Search"
            accessibilityRole="button"
            hitSlop={10}
            onPress={search}
          >
            <Image source={require('../../../assets/icons/search.png')} style={styles.search} />
          </TouchableOpacity>
        }
        title={planCategoryName}
      />
      <View style={styles.content}>
        <WhenKnown query={collections}>
          {({ edges, hasNextPage }) => (
            <LongList
              data={edges}
              // The tiles must render again when the plan's items change.
              extraData={tiles.addedRecipeIds}
              keyExtractor={keyOf}
              ListFooterComponent={
                <View style={styles.end}>
                  {hasNextPage ? (
                    <Loading />
                  ) : (
                    <Explanation>That's all the items in this list</Explanation>
                  )}
                </View>
              }
              ListHeaderComponent={<OwnRows planCategoryId={planCategoryId} tiles={tiles} />}
              readMore={collections.readMore}
              refreshControl={<RefreshControl onRefresh={collections.refetch} />}
              renderItem={renderCollection}
            />
          )}
        </WhenKnown>
      </View>
      <PlanSelectedItemsBar planCategoryId={planCategoryId} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
  search: { height: 27, width: 27 },
  end: { alignItems: 'center', paddingVertical: 50 },
});
