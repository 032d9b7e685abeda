import type { Ref } from 'react';
import { type HostInstance, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import type { RecipeTab } from '../useRecipeTabs';

type Props = {
  tabs: readonly RecipeTab[];
  currentTab: RecipeTab;
  onOpen: (tab: RecipeTab) => void;
  /** Nothing but the ingredients is known yet. */
  loading: boolean;
  ref?: Ref<HostInstance>;
};

const labelOf = (tab: RecipeTab) => tab.charAt(0) + tab.slice(1).toLowerCase();

export const RecipeTabBar = ({ tabs, currentTab, onOpen, loading, ref }: Props) => (
  // Android leaves out views that draw nothing, and they can't be measured.
  <View collapsable={false} ref={ref} role="tablist" style={styles.bar}>
    {tabs.map(tab => {
      const isCurrent = tab === currentTab;
      return (
        <TouchableOpacity
          aria-selected={isCurrent}
          disabled={loading && tab !== 'INGREDIENTS'}
          key={tab}
          onPress={() => onOpen(tab)}
          role="tab"
          style={[styles.tab, isCurrent && styles.currentTab]}
        >
          <Text numberOfLines={1} style={[styles.label, isCurrent && styles.currentLabel]}>
            {labelOf(tab)}
          </Text>
        </TouchableOpacity>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  bar: {
    backgroundColor: 'white',
    borderTopColor: '#F2F4F7',
    borderTopWidth: 5,
    flexDirection: 'row',
  },
  tab: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flex: 1,
    height: 50,
    justifyContent: 'center',
  },
  currentTab: { borderBottomColor: THEME_GREEN, borderBottomWidth: 3 },
  label: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 18 },
  currentLabel: { color: TEXT_DARK },
});
