import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterButton } from '../../components/buttons/FilterButton';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { CollapsibleContent } from '../../components/lists/CollapsibleContent';
import { getFilterButtonStyle, getFilterButtonTextStyle } from '../../core/filters/filterChips';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import type { FilterValue } from '../filterKinds';

type Choices<Option extends FilterValue> = {
  optionList: readonly (readonly [label: string, value: Option])[];
  /**
   * The kind of filter, such as "Diet" or "Time". It decides how a selected option is recognised.
   */
  filterType: string;
  updateFunction: (value: Option) => void;
  currentFilters: Maybe<readonly string[] | string | number>;
  /** Shown before each label, such as "NO " for allergens. */
  prefix?: string;
  /** Shows selected options with a cross to remove them. */
  isRemovable?: boolean;
};

export const FilterChips = <Option extends FilterValue>({
  optionList,
  filterType,
  updateFunction,
  currentFilters,
  prefix,
  isRemovable,
}: Choices<Option>) => (
  <View style={styles.chips}>
    {optionList.map(([label, value]) => {
      const style = getFilterButtonStyle(currentFilters, value, filterType);
      return (
        <FilterButton
          item={[label, value]}
          key={label}
          prefix={prefix}
          selected={isRemovable ? undefined : style !== getFilterButtonStyle([], value, filterType)}
          showRemoveButton={isRemovable}
          style={style}
          textStyle={getFilterButtonTextStyle(currentFilters, value, filterType)}
          updateFunction={updateFunction}
        />
      );
    })}
  </View>
);

type SectionProps = {
  title: string;
  expanded?: boolean;
  onExpand?: () => void;
  children: ReactNode;
};

/** A section of a filter screen, which opens when its title is pressed. */
export const CollapsibleSection = ({ children, ...section }: SectionProps) => (
  <CollapsibleContent
    {...section}
    renderContent={() => <View style={styles.content}>{children}</View>}
    style={styles.section}
    titleStyle={styles.title}
  />
);

export const GroupTitle = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.groupTitle}>
    {title.toUpperCase()}
  </Text>
);

type TitledChoices<Option extends FilterValue> = Choices<Option> & { title: string };

export const FilterSection = <Option extends FilterValue>({
  title,
  onExpand,
  ...choices
}: TitledChoices<Option> & Pick<SectionProps, 'onExpand'>) => (
  <CollapsibleSection onExpand={onExpand} title={title}>
    <FilterChips {...choices} />
  </CollapsibleSection>
);

/** One of several groups in a section. */
export const FilterGroup = <Option extends FilterValue>({
  title,
  updateFunction,
  ...choices
}: TitledChoices<Option>) => (
  <View>
    <GroupTitle title={title} />
    <FilterChips
      {...choices}
      updateFunction={value => {
        updateFunction(value);
        // If this fails, the next change records the step.
        completeOnce('SET_DIET_PREFERENCES').catch(logError);
      }}
    />
  </View>
);

const SHOWN_AT_FIRST = 8;

/** A group that shows only its first options until the user opens it. */
export function LongFilterGroup({ title, optionList, ...choices }: TitledChoices<string>) {
  const [isExpanded, setExpanded] = useState(false);
  const hiddenCount = optionList.length - SHOWN_AT_FIRST;
  if (optionList.length === 0) return null;
  return (
    <View>
      <GroupTitle title={title} />
      <FilterChips
        {...choices}
        optionList={isExpanded ? optionList : optionList.slice(0, SHOWN_AT_FIRST)}
      />
      {hiddenCount > 0 && (
        <ThemeButtonText
          onPress={() => setExpanded(!isExpanded)}
          style={styles.link}
          text={isExpanded ? 'COLLAPSE' : `SEE MORE (${hiddenCount})`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, paddingVertical: 6 },
  title: TEXTS.name,
  content: { gap: 18, paddingBottom: 14, paddingHorizontal: 15, paddingTop: 4 },
  groupTitle: { ...TEXTS.group, marginBottom: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  link: { alignSelf: 'flex-start', marginTop: 12 },
});
