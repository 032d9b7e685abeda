import { ScrollView, StyleSheet, View } from 'react-native';
import SimpleHeader from '../../components/common/SimpleHeader';
import {
  type WithAdvancedProductFilters,
  withAdvancedProductFilters,
} from '../../core/filters/withAdvancedProductFilters';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useUser } from '../../core/user/withUser';
import { ActiveProductFilterContainer } from '../../products/components/ActiveProductFilterContainer';
import { DietFilterGroups } from '../components/DietFilterGroups';
import { FilterFooter } from '../components/FilterFooter';
import { CollapsibleSection, FilterSection } from '../components/FilterSection';
import { nutrientContentFilterOptions, otherCertificationsFilterOptions } from '../filterOptions';
import { formatFoundCount } from '../formatFoundCount';

/** The filters of a product search, above the results that follow every change. */
export function ProductFilterContainer({
  navigation,
  route,
  ...filters
}: ScreenProps<'ProductFilterContainer'> & WithAdvancedProductFilters) {
  const { filterReducerName, submittedSearchTerm, totalCount } = filters;
  const isRemembered = useUser().userQuery.data?.me?.userSetting?.rememberDietsAllergens;

  const reset = () => {
    filters.filtersReset();
    if (!isRemembered) return;
    filters.clearAllergenFilters();
    filters.clearDietFilters();
  };

  const countText = submittedSearchTerm ? formatFoundCount(totalCount) : 'all';
  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={route.params?.goBackIfNoChange ?? navigation.goBack}
        iconName="close"
        onRightPress={reset}
        rightButtonText="CLEAR"
        title="Product Filter"
      />
      <ActiveProductFilterContainer
        filterReducerName={filterReducerName}
        hideCount={!submittedSearchTerm}
      />
      <ScrollView>
        <CollapsibleSection title="Diet & Allergens">
          <DietFilterGroups {...filters} />
        </CollapsibleSection>
        <FilterSection
          currentFilters={filters.nutrientContentFilters}
          filterType="Nutrient Content"
          optionList={nutrientContentFilterOptions}
          title="Nutrient Content"
          updateFunction={filters.updateNutrientContentFilters}
        />
        <FilterSection
          currentFilters={filters.otherCertificationsFilters}
          filterType="Other Certifications"
          optionList={otherCertificationsFilterOptions}
          title="Other Certifications"
          updateFunction={filters.updateOtherCertificationsFilters}
        />
      </ScrollView>
      <FilterFooter
        goBack={navigation.goBack}
        loadingFilteredResults={filters.loadingFilteredResults}
        text={`Show ${countText} products`}
      />
    </View>
  );
}

export default withAdvancedProductFilters(ProductFilterContainer);

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
