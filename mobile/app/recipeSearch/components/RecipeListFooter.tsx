import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { TEXTS } from '../../core/theme/texts';

/** The search and filters of the list above. */
type Search = {
  cookNowFilter?: boolean;
  searchTerm?: string;
  filterCount?: number;
};

type Props = Search & {
  pageInfo: { hasNextPage: boolean };
  toggleCookNow?: () => void;
};

export function describeEnd({ cookNowFilter, searchTerm, filterCount = 0 }: Search) {
  const parts = [
    'These are all of the recipes',
    cookNowFilter && 'you can cook with ingredients in your pantry',
    searchTerm && `that matched ${searchTerm}`,
    filterCount > 0 && 'with the current filters',
  ];
  return parts.filter(Boolean).join(' ');
}

/** The end of a grid of recipes. It shows that more are loading, or that these were all. */
export function RecipeListFooter({ pageInfo, toggleCookNow, ...search }: Props) {
  if (pageInfo.hasNextPage) return <Loading />;
  return (
    <View style={styles.end}>
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/recipe/plate.png')}
        style={styles.plate}
      />
      <Text style={styles.text}>{describeEnd(search)}</Text>
      {search.cookNowFilter && (
        <View style={styles.button}>
          <ThemeButton onPress={toggleCookNow} text="SEARCH ALL RECIPES" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the round button over the list.
  end: { alignItems: 'center', gap: 12, marginBottom: 100, paddingHorizontal: 80, paddingTop: 15 },
  plate: { height: 38, width: 50 },
  text: { ...TEXTS.note, textAlign: 'center', width: '100%' },
  button: { flexDirection: 'row', height: 39, width: 218 },
});
