import { StyleSheet, Text, View } from 'react-native';
import { ThemeButtonText } from '../../components/common/ThemeButton';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { track } from '../../core/analytics/track';
import {
  type WithAdvancedRecipeFilters,
  withAdvancedRecipeFilters,
} from '../../core/filters/withAdvancedRecipeFilters';
import { isBuilt } from '../../core/navigation/builtScreens';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { useUser } from '../../core/user/withUser';
import {
  courseFilterOptions,
  cuisineFilterOptions,
  ingredientRangeFilterOptions,
  maxCalorieFilterOptions,
  maxTimeFilterOptions,
  priceRangeFilterOptions,
  sortByFilterOptions,
  techniqueFilterOptions,
} from '../filterOptions';
import { useRememberDiets } from '../useRememberDiets';
import { DietFilterGroups } from './DietFilterGroups';
import {
  CollapsibleSection,
  FilterChips,
  FilterGroup,
  FilterSection,
  GroupTitle,
} from './FilterSection';
import { IngredientsFilter } from './IngredientsFilter';

type SwitchRowProps = { text: string; value: boolean; onValueChange: (value: boolean) => void };

const SwitchRow = ({ text, ...control }: SwitchRowProps) => (
  <View style={styles.switchRow}>
    <Text style={styles.switchText}>{text}</Text>
    <ThemeSwitch name={text} {...control} />
  </View>
);

type Props = {
  filterReducerName?: string;
  disableCookNow?: boolean;
  cookNowText?: string;
  /** The diets, allergens and dislikes stand open. */
  expanded?: boolean;
};

function DislikedIngredients(filters: WithAdvancedRecipeFilters) {
  const { dislikedIngredientsFilters: disliked, filterReducerName } = filters;
  return (
    <View>
      <GroupTitle title="Disliked Ingredients" />
      <Text style={styles.text}>
        Prevent recipes that use specific ingredients from{'\n'}showing in the search results
      </Text>
      <FilterChips
        currentFilters={disliked}
        filterType="Disliked Ingredients"
        isRemovable
        optionList={disliked.map(name => [name, name] as const)}
        updateFunction={filters.updateDislikedIngredientsFilters}
      />
      {isBuilt('SelectDislikedIngredientsContainer') && (
        <ThemeButtonText
          onPress={() =>
            NavigationService.navigate('SelectDislikedIngredientsContainer', { filterReducerName })
          }
          style={styles.link}
          text="SELECT DISLIKED INGREDIENTS"
        />
      )}
    </View>
  );
}

function DietsAndDislikes({
  expanded,
  ...filters
}: WithAdvancedRecipeFilters & Pick<Props, 'expanded'>) {
  const [isRemembered, setRemembered] = useRememberDiets();
  return (
    <CollapsibleSection expanded={expanded} title="Diets, Allergens & Dislikes">
      <SwitchRow
        onValueChange={setRemembered}
        text="Remember my diet, allergen & dislikes"
        value={isRemembered}
      />
      <DietFilterGroups {...filters} />
      <DislikedIngredients {...filters} />
    </CollapsibleSection>
  );
}

/** Every filter of a recipe search. A change shows in the results at once. */
function RecipeFilters({
  cookNowText = 'Recipes I Can Cook Now',
  disableCookNow,
  expanded,
  ...filters
}: Props & WithAdvancedRecipeFilters) {
  const { cookNowFilter, filterReducerName } = filters;
  return (
    <>
      {!disableCookNow && (
        <View style={styles.cookNow}>
          <SwitchRow
            onValueChange={isOn => {
              track('TOGGLE_COOK_NOW', { cookNowFilter: isOn });
              filters.cookNowToggled(isOn, filterReducerName);
            }}
            text={cookNowText}
            value={cookNowFilter}
          />
        </View>
      )}
      <IngredientsFilter
        ingredientFilters={filters.ingredientFilters}
        isInPantry={cookNowFilter}
        // A new key, because the section offers other ingredients and starts with other choices.
        key={`${cookNowFilter}`}
        updateIngredientsFilter={filters.updateIngredientsFilter}
      />
      <FilterSection
        currentFilters={filters.maxTime}
        filterType="Time"
        optionList={maxTimeFilterOptions}
        title="Time"
        updateFunction={filters.updateTimeFilter}
      />
      <FilterSection
        currentFilters={filters.maxPrice}
        filterType="Price Per Serving"
        optionList={priceRangeFilterOptions}
        title="Price Per Serving"
        updateFunction={filters.updatePriceFilter}
      />
      <DietsAndDislikes expanded={expanded} {...filters} />
      <CollapsibleSection title="Course & Cuisine">
        <FilterGroup
          currentFilters={filters.courseFilters}
          filterType="Course"
          optionList={courseFilterOptions}
          title="Courses"
          updateFunction={filters.updateCourseFilters}
        />
        <FilterGroup
          currentFilters={filters.cuisineFilters}
          filterType="Cuisine"
          optionList={cuisineFilterOptions}
          title="Cuisine"
          updateFunction={filters.updateCuisineFilters}
        />
      </CollapsibleSection>
      <FilterSection
        currentFilters={filters.maxCalories}
        filterType="Calories"
        optionList={maxCalorieFilterOptions}
        title="Calories"
        updateFunction={filters.updateCaloriesFilter}
      />
      <FilterSection
        currentFilters={filters.techniqueFilters}
        filterType="Techniques"
        optionList={techniqueFilterOptions}
        title="Equipment & Method"
        updateFunction={filters.updateTechniqueFilters}
      />
      <FilterSection
        currentFilters={filters.maxIngredients}
        filterType="Ingredient Count"
        optionList={ingredientRangeFilterOptions}
        title="Ingredient Count"
        updateFunction={filters.updateIngredientCountFilter}
      />
      <FilterSection
        currentFilters={filters.sortBy}
        filterType="Sort By"
        // The best match is what a list without any order shows.
        optionList={filters.sortBy ? sortByFilterOptions : sortByFilterOptions.slice(1)}
        title="Sort By"
        updateFunction={filters.updateSortByFilter}
      />
    </>
  );
}

export const RecipeFilterSections = withAdvancedRecipeFilters(RecipeFilters);

/** Empties the filters; those that the user wants remembered stay. */
export function useResetFilters(filters: {
  filtersReset: () => void;
  clearDietsAllergensDislikedCache: () => void;
}) {
  const isRemembered = useUser().userQuery.data?.me?.userSetting?.rememberDietsAllergens;
  return () => {
    filters.filtersReset();
    if (!isRemembered) filters.clearDietsAllergensDislikedCache();
  };
}

const styles = StyleSheet.create({
  cookNow: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, padding: 15 },
  switchRow: { alignItems: 'center', flexDirection: 'row', gap: 15 },
  switchText: { color: TEXT_DARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 14, lineHeight: 20, marginBottom: 10 },
  link: { alignSelf: 'flex-start', marginTop: 12 },
});
