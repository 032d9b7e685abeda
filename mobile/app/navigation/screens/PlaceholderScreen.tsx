import { StyleSheet, View } from 'react-native';
import { Explanation } from '../../components/common/Explanation';
import SimpleHeader from '../../components/common/SimpleHeader';
import type { RouteName, ScreenProps } from '../../core/navigation/routeParams';

const TAB_TITLES: { [Route in RouteName]?: string } = {
  PlanContainer: 'Plan',
  ShoppingListContainer: 'Shopping List',
  PurchaseSearchContainer: 'Pantry',
  RecipeSearchContainer: 'Recipes',
  SocialProfileContainer: 'Profile',
};

const inWords = (name: string) =>
  name.replace(/(Container)?(V2)?$/, '').replace(/([a-z])([A-Z])/g, '$1 $2');

/** Stands where a screen will be. */
export function PlaceholderScreen({ route, navigation }: ScreenProps<RouteName>) {
  const isFirst = navigation.getState().index === 0;
  return (
    <View style={styles.screen}>
      <SimpleHeader title={TAB_TITLES[route.name] ?? inWords(route.name)} hideLeftIcon={isFirst} />
      <View style={styles.body}>
        <Explanation>This part of Larderix is on its way.</Explanation>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
});
