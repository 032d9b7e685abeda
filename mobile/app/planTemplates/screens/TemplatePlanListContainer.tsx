import { useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Fab } from '../../components/buttons/Fab';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { LeftTitleHeader } from '../../components/headers/LeftTitleHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { keepPlaces } from '../../components/lists/useKeptPlace';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import {
  ACTIVE_FILTER_BUTTON_STYLE,
  ACTIVE_FILTER_BUTTON_TEXT_STYLE,
} from '../../core/filters/filterChips';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { getTabRef } from '../../core/navigation/tabBar';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { createTemplate } from '../../planEditing/createTemplate';
import { TABS } from '../../plans/routes';
import { PlanListOptionsModal } from '../components/PlanListOptionsModal';
import { TemplatePlanFilterContainer } from '../components/TemplatePlanFilterContainer';
import { TemplatePlanList } from '../components/TemplatePlanList';
import { type HouseholdFilters, useHouseholdFilters } from '../useHouseholdFilters';

type FilterBadgesProps = { filters: HouseholdFilters; onPress: () => void };

function FilterBadges({ filters, onPress }: FilterBadgesProps) {
  const { adultsCount, diets, allergens } = filters;
  const names = [
    `${adultsCount} ADULT${adultsCount === 1 ? '' : 'S'}`,
    ...(diets.chosen ?? []),
    ...(allergens.chosen ?? []).map(allergen => `NO ${allergen}`),
  ];
  return (
    <ScrollView
      contentContainerStyle={styles.badges}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.badgeRow}
    >
      {names.map(name => (
        <TouchableOpacity
          accessibilityRole="button"
          key={name}
          onPress={onPress}
          style={[ACTIVE_FILTER_BUTTON_STYLE, styles.badge]}
        >
          <Text style={ACTIVE_FILTER_BUTTON_TEXT_STYLE}>{name.toUpperCase()}</Text>
        </TouchableOpacity>
      ))}
    </ScrollView>
  );
}

/** Lists ready-made meal plans, and the templates that the user has created or saved. */
export default function TemplatePlanListContainer({
  route,
}: ScreenProps<'TemplatePlanListContainer'>) {
  const [tab, setTab] = useState(route.params?.initialTab ?? TABS.ALL);
  const [isFiltering, setFiltering] = useState(false);
  const [placeOf] = useState(keepPlaces);
  const filters = useHouseholdFilters();
  const { adultsCount, diets, allergensOfOthers } = filters;

  useEffect(() => {
    if (!isFiltering) return;
    getTabRef()?.setVisible(false);
    return () => getTabRef()?.setVisible(true);
  }, [isFiltering]);

  if (isFiltering) {
    return <TemplatePlanFilterContainer filters={filters} goBack={() => setFiltering(false)} />;
  }
  const filter = () => setFiltering(true);
  const isFiltered = tab === TABS.ALL && !!diets.chosen;
  return (
    <View style={styles.screen}>
      <LeftTitleHeader
        backButton
        noBorder
        rightButtons={
          isFiltered && (
            <View style={styles.buttons}>
              <TouchableOpacity
                accessibilityLabel="Filter"
                accessibilityRole="button"
                hitSlop={8}
                onPress={filter}
              >
                <Image source={require('../../../assets/icons/filter.png')} style={styles.filter} />
              </TouchableOpacity>
              <OptionsButton
                label="More"
                onPress={() => openSheet(<PlanListOptionsModal onFilter={filter} />)}
              />
            </View>
          )
        }
        title="Template Plans"
      />
      {isFiltered && <FilterBadges filters={filters} onPress={filter} />}
      {isFiltered && allergensOfOthers.length > 0 && (
        <Text style={styles.forOthers}>
          {`Also without ${allergensOfOthers.join(', ').toLowerCase()}, for others in your household`}
        </Text>
      )}
      <ThemeTabs currentTab={tab} onChange={setTab} tabs={Object.values(TABS)} />
      <View style={styles.content}>
        <WhenKnown query={{ ...diets, data: diets.chosen }}>
          {dietNames => (
            <TemplatePlanList
              dietNames={dietNames}
              key={tab}
              numberOfPeople={adultsCount}
              placeOf={placeOf}
              tab={tab}
            />
          )}
        </WhenKnown>
      </View>
      {tab === TABS.MY_PLANS && (
        <Fab accessibilityLabel="New template" onPress={() => createTemplate()} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
  buttons: { alignItems: 'center', flexDirection: 'row', gap: 14 },
  filter: { height: 24, width: 24 },
  badgeRow: { flexGrow: 0 },
  badges: { gap: 8, paddingHorizontal: 20, paddingVertical: 8 },
  badge: { paddingHorizontal: 14 },
  forOthers: { ...TEXTS.note, paddingBottom: 8, paddingHorizontal: 20 },
});
