import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, Text } from 'react-native';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import type { RouteParams } from '../../core/navigation/routeParams';
import { TEXT_DARK } from '../../core/theme/colors';
import { RefreshControl } from '../../platform/RefreshControl';
import { useRecipeCollections } from '../catalog/useRecipeCollections';
import { RecipeCollectionItem } from './RecipeCollectionItem';

/** The household's collections of recipes. */
export function RecipeCollectionsContainer({ addToPlan }: { addToPlan?: boolean }) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const { householdRecipeCollections, error, refetch } = useRecipeCollections();
  if (!householdRecipeCollections) {
    return error ? <TryAgain onPress={() => refetch()} /> : <Loading />;
  }
  return (
    <FlashList
      data={householdRecipeCollections.edges}
      keyExtractor={({ node }) => node.id}
      ListHeaderComponent={
        <Text accessibilityRole="header" style={styles.title}>
          Collections
        </Text>
      }
      refreshControl={<RefreshControl onRefresh={refetch} />}
      renderItem={({ item }) => (
        <RecipeCollectionItem
          item={item}
          onPress={({ node }) =>
            navigation.navigate('RecipeCollectionContainer', { addToPlan, collection: node })
          }
        />
      )}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 20, padding: 10 },
});
