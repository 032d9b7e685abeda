import { ScrollView, StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { useProductFilterToggles } from '../../core/filters/useProductFilterToggles';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useUser } from '../../core/user/useUser';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { ActiveFilterStrip } from '../components/ActiveFilterStrip';
import { FilterFooter } from '../components/FilterFooter';
import { CollapsibleSection, FilterGroup, FilterSection } from '../components/FilterSection';
import { choicesOf } from '../filterKinds';

/** The filters of a product search. The number of results follows each change. */
export default function ProductFilterContainer({
  navigation,
  route,
}: ScreenProps<'ProductFilterContainer'>) {
  const filters = useProductFilterToggles({ route });
  const isRemembered = useUser()?.userSetting?.rememberDietsAllergens;

  const reset = () => {
    filters.filtersReset();
    // The recipe filters do the opposite: there, "CLEAR" keeps diets and allergens that are
    // remembered.
    if (!isRemembered) return;
    filters.clearAllergenFilters();
    filters.clearDietFilters();
  };

  const close = route.params?.goBackIfNoChange ?? navigation.goBack;
  const found = filters.submittedSearchTerm
    ? formatFoundCount(filters.totalCount, 'products')
    : undefined;
  return (
    <View style={styles.screen}>
      <CloseOnBack onBack={close} />
      <SimpleHeader
        goBack={close}
        iconName="close"
        onRightPress={reset}
        rightButtonText="CLEAR"
        title="Product Filter"
      />
      <ActiveFilterStrip filters={filters} found={found} />
      <ScrollView>
        <CollapsibleSection title="Diet & Allergens">
          <FilterGroup title="Diets" {...choicesOf('Diet', filters)} />
          <FilterGroup title="Allergens" {...choicesOf('Allergens', filters)} />
        </CollapsibleSection>
        <FilterSection title="Nutrient Content" {...choicesOf('Nutrient Content', filters)} />
        <FilterSection
          title="Other Certifications"
          {...choicesOf('Other Certifications', filters)}
        />
      </ScrollView>
      <FilterFooter
        goBack={navigation.goBack}
        loadingFilteredResults={filters.loadingFilteredResults}
        text={`Show ${found ?? 'all products'}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
