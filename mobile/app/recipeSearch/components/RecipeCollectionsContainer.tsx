import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { type KeptPlace, useKeptPlace } from '../../components/lists/useKeptPlace';
import { lazySheet, WaitingPage } from '../../components/sheets/lazySheet';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import type { RouteParams } from '../../core/navigation/routeParams';
import { openSheetAbove } from '../../core/sheets';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { RecipeCollectionEdge } from '../../recipes/catalog/recipeCollectionsCatalog';
import { useRecipeCollections } from '../../recipes/catalog/useRecipeCollections';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';
import { RecipeCollectionItem } from '../../recipes/components/RecipeCollectionItem';
import { AddNewRecipeButton } from './AddNewRecipeButton';

const EditRecipeCollectionsListContainer = lazySheet(
  'EditRecipeCollectionsListContainer',
  () => import('./EditRecipeCollectionsListContainer'),
  WaitingPage,
);

const editCollections = () => openSheetAbove(<EditRecipeCollectionsListContainer />);

function addCollection(onAdd: () => void) {
  track('CREATE_RECIPE_COLLECTION_PRESSED');
  openSheetAbove(<CreateRecipeCollectionContainer onAdd={onAdd} />);
}

const Header = () => (
  <>
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.title}>
        Collections
      </Text>
      <Pressable
        accessibilityLabel="Edit collections"
        accessibilityRole="button"
        hitSlop={12}
        onPress={editCollections}
      >
        <Text style={styles.edit}>EDIT</Text>
      </Pressable>
    </View>
    <AddNewRecipeButton />
  </>
);

/** Another tab closes the list. */
const place: KeptPlace = {};

type Props = { addToPlan?: boolean };

type ListProps = Props & { edges: readonly RecipeCollectionEdge[]; refetch: () => unknown };

function CollectionList({ addToPlan, edges, refetch }: ListProps) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const list = useRef<FlashListRef<RecipeCollectionEdge>>(null);
  const beginning = useKeptPlace(list, edges.length, place);
  // Scrolls to the top, because a new collection is added there by default.
  const showTop = () => list.current?.scrollToTop({ animated: true });

  return (
    <FlashList
      {...beginning}
      contentContainerStyle={styles.list}
      data={edges}
      keyExtractor={({ node }) => node.id}
      ListFooterComponent={
        edges.length > 0 ? (
          <View style={styles.add}>
            <ThemeButtonOutline
              onPress={() => addCollection(showTop)}
              text="+ New Collection"
              wide
            />
          </View>
        ) : undefined
      }
      ListHeaderComponent={Header}
      ListHeaderComponentStyle={styles.top}
      // Keeps the top of the list visible after the order has changed.
      maintainVisibleContentPosition={{ disabled: true }}
      ref={list}
      refreshControl={<RefreshControl onRefresh={refetch} />}
      renderItem={({ item }) => (
        <RecipeCollectionItem
          item={item}
          onPress={({ node }) =>
            navigation.navigate('RecipeCollectionContainer', {
              addToPlan,
              collection: node,
              ignoreHideTabs: !addToPlan,
            })
          }
        />
      )}
      showsVerticalScrollIndicator={false}
    />
  );
}

/** Lists the household's collections of recipes. */
export function RecipeCollectionsContainer({ addToPlan }: Props) {
  const collections = useRecipeCollections();
  return (
    <WhenKnown query={collections}>
      {({ edges }) => (
        <CollectionList addToPlan={addToPlan} edges={edges} refetch={collections.refetch} />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: 150 },
  top: { paddingBottom: 10 },
  header: { alignItems: 'center', flexDirection: 'row', padding: 10 },
  title: { ...TEXTS.title, flex: 1 },
  edit: TEXTS.action,
  add: { ...COLUMN, marginTop: 20, paddingHorizontal: 20 },
});
