import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { TourTargetId } from '../../core/onboarding/tourNames';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { textScale } from '../../platform/screen/textScale';
import { ShowcaseElement } from '../tours/ShowcaseElement';

type Props<Tab extends string> = {
  tabs?: readonly Tab[];
  currentTab?: Tab | '';
  onChange?: (tab: Tab) => void;
  /** The tab at which a guided tour can point, with the id and the text of the tour's step. */
  tabShowcase?: Tab;
  tabShowcaseId?: TourTargetId;
  tabShowcaseText?: string;
};

/** A row of tabs. The parent keeps the selected one. */
export function ThemeTabs<Tab extends string>({
  tabs = [],
  currentTab = '',
  onChange,
  tabShowcase,
  tabShowcaseId,
  tabShowcaseText,
}: Props<Tab>) {
  const renderTab = (tab: Tab) => {
    const isCurrent = tab === currentTab;
    return (
      <TouchableOpacity
        accessibilityRole="tab"
        aria-selected={isCurrent}
        key={tab}
        onPress={() => onChange?.(tab)}
        style={[styles.tab, isCurrent && styles.currentTab]}
      >
        <Text numberOfLines={2} style={[styles.text, isCurrent && styles.currentText]}>
          {tab}
        </Text>
      </TouchableOpacity>
    );
  };

  const stepBack = () => {
    const other = tabs.find(tab => tab !== tabShowcase);
    if (other) onChange?.(other);
  };

  return (
    <View accessibilityRole="tablist" style={styles.row}>
      {tabs.map(tab =>
        tab === tabShowcase ? (
          <ShowcaseElement
            hOffset={15}
            id={tabShowcaseId}
            key={tab}
            measureDelay={1000}
            onInteract={() => onChange?.(tab)}
            onUndoInteraction={stepBack}
            rectangle
            tooltipText={tabShowcaseText}
            wrapperStyle={styles.target}
            yOffset={-15}
          >
            {renderTab(tab)}
          </ShowcaseElement>
        ) : (
          renderTab(tab)
        ),
      )}
    </View>
  );
}

const PART = {
  flex: 1,
  // Large letters leave some words no room in equal parts.
  minWidth: textScale > 1 ? ('min-content' as '100%') : 0,
} as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 38, paddingTop: 10 },
  target: { ...PART, flexDirection: 'row' },
  tab: {
    alignItems: 'center',
    borderBottomColor: 'transparent',
    borderBottomWidth: 5,
    ...PART,
    justifyContent: 'center',
    paddingBottom: 6,
  },
  currentTab: { borderBottomColor: THEME_GREEN },
  text: {
    color: '#CCC',
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    letterSpacing: 1.5,
    textAlign: 'center',
  },
  currentText: { color: TEXT_DARK },
});
