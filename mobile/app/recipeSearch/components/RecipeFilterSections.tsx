import { type ReactNode, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonText } from '../../components/common/ThemeButton';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { track } from '../../core/analytics/track';
import {
  type WithAdvancedRecipeFilters,
  withAdvancedRecipeFilters,
} from '../../core/filters/withAdvancedRecipeFilters';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/withUser';
import { choicesOf } from '../filterKinds';
import { useRememberDiets } from '../useRememberDiets';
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
  /** Scrolls away with the filters. */
  header?: ReactNode;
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
      <ThemeButtonText
        onPress={() =>
          NavigationService.navigate('SelectDislikedIngredientsContainer', { filterReducerName })
        }
        style={styles.link}
        text="SELECT DISLIKED INGREDIENTS"
      />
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
      <FilterGroup title="Diets" {...choicesOf('Diet', filters)} />
      <FilterGroup title="Allergens" {...choicesOf('Allergens', filters)} />
      <DislikedIngredients {...filters} />
    </CollapsibleSection>
  );
}

/** Every filter of a recipe search. A change shows in the results at once. */
function RecipeFilters({
  cookNowText = 'Recipes I Can Cook Now',
  disableCookNow,
  expanded,
  header,
  ...filters
}: Props & WithAdvancedRecipeFilters) {
  const { cookNowFilter, filterReducerName } = filters;
  const order = choicesOf('Sort By', filters);
  const page = useRef<ScrollViewInstance>(null);
  // What the last section opens would stay out of sight.
  const showEnd = () => requestAnimationFrame(() => page.current?.scrollToEnd());
  return (
    <ScrollView ref={page}>
      {header}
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
      <FilterSection title="Time" {...choicesOf('Time', filters)} />
      <FilterSection title="Price Per Serving" {...choicesOf('Price Per Serving', filters)} />
      <DietsAndDislikes expanded={expanded} {...filters} />
      <CollapsibleSection title="Course & Cuisine">
        <FilterGroup title="Courses" {...choicesOf('Course', filters)} />
        <FilterGroup title="Cuisine" {...choicesOf('Cuisine', filters)} />
      </CollapsibleSection>
      <FilterSection title="Calories" {...choicesOf('Calories', filters)} />
      <FilterSection title="Equipment & Method" {...choicesOf('Techniques', filters)} />
      <FilterSection title="Ingredient Count" {...choicesOf('Ingredient Count', filters)} />
      <FilterSection
        onExpand={showEnd}
        title="Sort By"
        {...order}
        // The best match is what a list without any order shows.
        optionList={filters.sortBy ? order.optionList : order.optionList.slice(1)}
      />
    </ScrollView>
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
  switchText: { ...TEXTS.name, flex: 1 },
  text: { ...TEXTS.note, marginBottom: 10 },
  link: { alignSelf: 'flex-start', marginTop: 12 },
});
