import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { capitalize } from '../../core/utils/text';
import { textScale } from '../../platform/screen/textScale';
import type { RecipeDetailTab } from '../../recipes/tabSets';
import type { RecipeLayoutProps } from '../recipeLayout';

type Props = Pick<RecipeLayoutProps, 'tabs' | 'openTab' | 'loading' | 'isWideScreen'> & {
  shown: readonly RecipeDetailTab[];
};

export const RecipeTabBar = ({ shown, tabs, openTab, loading, isWideScreen }: Props) => (
  <View role="tablist" style={styles.bar}>
    {shown.map(tab => {
      const isCurrent = tab === tabs.currentTab;
      return (
        <TouchableOpacity
          aria-selected={isCurrent}
          disabled={loading && tab !== 'INGREDIENTS'}
          key={tab}
          onPress={() => openTab(tab)}
          role="tab"
          style={[styles.tab, isCurrent && styles.currentTab]}
        >
          <Text
            numberOfLines={1}
            style={[
              styles.label,
              isWideScreen && styles.wideLabel,
              isCurrent && styles.currentLabel,
            ]}
          >
            {isWideScreen ? tab : capitalize(tab)}
          </Text>
        </TouchableOpacity>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  bar: {
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 5,
    flexDirection: 'row',
  },
  tab: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flex: 1,
    minHeight: 50,
    justifyContent: 'center',
  },
  currentTab: { borderBottomColor: THEME_GREEN, borderBottomWidth: 3 },
  // Both labels fit beside each other, however large the user's letters are.
  label: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: Math.min(20, 28 / textScale) },
  wideLabel: { fontFamily: 'Lato-Black', fontSize: 15, letterSpacing: 0.3 },
  currentLabel: { color: TEXT_DARK },
});
