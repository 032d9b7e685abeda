import { Image, StyleSheet, Text, View } from 'react-native';
import Loading from '../../components/common/Loading';
import { ThemeButton } from '../../components/common/ThemeButton';
import { useRecipeFilters } from '../../core/filters/withRecipeFilters';
import { TEXT_SOFT } from '../../core/theme/colors';

type Props = {
  pageInfo: { hasNextPage: boolean };
  /** The list above holds no recipes. */
  isEmpty?: boolean;
  cookNowFilter?: boolean;
  searchTerm?: string;
  filterCount?: number;
  filterReducerName?: string;
  /** The screen's own switch. */
  cookNowToggledOverride?: () => void;
};

type ShownList = Pick<Props, 'isEmpty' | 'cookNowFilter' | 'searchTerm' | 'filterCount'>;

export function describeEnd({ isEmpty, cookNowFilter, searchTerm, filterCount = 0 }: ShownList) {
  const parts = [
    isEmpty ? "There aren't any recipes" : 'These are all of the recipes',
    cookNowFilter && 'you can cook with ingredients in your pantry',
    searchTerm && `that matched ${searchTerm}`,
    filterCount > 0 && 'with the current filters',
  ];
  return parts.filter(Boolean).join(' ');
}

/** Under a grid of recipes: more are coming, or these were all. */
export function RecipeListFooter({ pageInfo, isEmpty, cookNowToggledOverride, ...given }: Props) {
  const filters = useRecipeFilters(given);
  const { cookNowFilter } = filters;
  const searchTerm = given.searchTerm ?? filters.searchTerm;
  const filterCount = given.filterCount ?? filters.filterCount;

  const searchAll = () =>
    cookNowToggledOverride ? cookNowToggledOverride() : filters.cookNowToggled(false);

  if (pageInfo.hasNextPage) return <Loading />;
  return (
    <View style={styles.end}>
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/recipe/plate.png')}
        style={styles.plate}
      />
      <Text style={styles.text}>
        {describeEnd({ isEmpty, cookNowFilter, searchTerm, filterCount })}
      </Text>
      {cookNowFilter && (
        <View style={styles.button}>
          <ThemeButton onPress={searchAll} text="SEARCH ALL RECIPES" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  end: { alignItems: 'center', gap: 12, marginBottom: 100, paddingHorizontal: 40, paddingTop: 15 },
  plate: { height: 38, width: 50 },
  text: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  button: { flexDirection: 'row', height: 39, width: 218 },
});
