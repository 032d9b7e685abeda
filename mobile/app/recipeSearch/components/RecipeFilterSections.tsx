import { WORD_FIELDS, WORD_FILTERS, type WordFilter } from 'backend/schema/words';
import { type ReactNode, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { RANGES } from '../../core/actions/rangeFilters';
import { track } from '../../core/analytics/track';
import {
  type RecipeFilterToggles,
  useRecipeFilterToggles,
} from '../../core/filters/useRecipeFilterToggles';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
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
  /** Opens the sections of diets, allergens and dislikes at first. */
  expanded?: boolean;
  /** Shown above the filters, and scrolls with them. */
  header?: ReactNode;
};

type Section = (typeof RANGES)[number]['type'] | (typeof WORD_FILTERS)[WordFilter]['type'];

const TITLES = new Map<Section, string>([
  ...RANGES.map(({ type }) => [type, type] as const),
  ...WORD_FIELDS.map(field => [WORD_FILTERS[field].type, WORD_FILTERS[field].title] as const),
]);

const FIRST: Section[] = ['Time', 'Price Per Serving'];
const COURSE_AND_CUISINE: Section[] = ['Course', 'Cuisine'];
/** All others, also new ones, get a section further down. */
const LATER = [...new Set<Section>(['Calories', 'Techniques', ...TITLES.keys()])].filter(
  type => !FIRST.includes(type) && !COURSE_AND_CUISINE.includes(type),
);

function DislikedIngredients(filters: RecipeFilterToggles) {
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

function DietsAndDislikes({ expanded, ...filters }: RecipeFilterToggles & Pick<Props, 'expanded'>) {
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

/** All filters of a recipe search. Each change updates the results at once. */
export function RecipeFilterSections({
  filterReducerName,
  cookNowText = 'Recipes I Can Cook Now',
  disableCookNow,
  expanded,
  header,
}: Props) {
  const filters = useRecipeFilterToggles({ filterReducerName });
  const { cookNowFilter } = filters;
  const order = choicesOf('Sort By', filters);
  const page = useRef<ScrollViewInstance>(null);
  const showSection = (type: Section) => (
    <FilterSection key={type} title={TITLES.get(type) ?? type} {...choicesOf(type, filters)} />
  );
  // Scrolls down when the last section opens, because its content would be out of sight.
  const showEnd = () => requestAnimationFrame(() => page.current?.scrollToEnd());
  return (
    <ScrollView ref={page}>
      {header}
      {!disableCookNow && (
        <View style={styles.cookNow}>
          <SwitchRow
            onValueChange={isOn => {
              track('TOGGLE_COOK_NOW', { cookNowFilter: isOn });
              filters.cookNowToggled(isOn, filters.filterReducerName);
            }}
            text={cookNowText}
            value={cookNowFilter}
          />
        </View>
      )}
      <IngredientsFilter
        ingredientFilters={filters.ingredientFilters}
        isInPantry={cookNowFilter}
        // The section shows other ingredients when this changes, so it must be created again.
        key={`${cookNowFilter}`}
        updateIngredientsFilter={filters.updateIngredientsFilter}
      />
      {FIRST.map(showSection)}
      <DietsAndDislikes expanded={expanded} {...filters} />
      <CollapsibleSection title="Course & Cuisine">
        {COURSE_AND_CUISINE.map(type => (
          <FilterGroup key={type} title={TITLES.get(type) ?? type} {...choicesOf(type, filters)} />
        ))}
      </CollapsibleSection>
      {LATER.map(showSection)}
      <FilterSection
        onExpand={showEnd}
        title="Sort By"
        {...order}
        // "Best Match" is the default order, so it is only offered while another one is selected.
        optionList={filters.sortBy ? order.optionList : order.optionList.slice(1)}
      />
    </ScrollView>
  );
}

/** Clears the filters, except for those that the user wants to be remembered. */
export function useResetFilters(filters: {
  filtersReset: () => void;
  clearDietsAllergensDislikedCache: () => void;
}) {
  const isRemembered = useUser()?.userSetting?.rememberDietsAllergens;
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
