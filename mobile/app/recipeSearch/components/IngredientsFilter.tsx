import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { MOST_INGREDIENTS } from '../../core/filters/useRecipeFilterToggles';
import { NavigationService } from '../../core/navigation/navigationService';
import { useRecentRecipeFilters } from '../../core/searches/useRecentSearches';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import {
  useAllIngredientsWithCategory,
  useHouseholdCoreIngredients,
} from '../../products/catalog/useIngredients';
import {
  type CategorisedIngredient,
  findMostUsed,
  findOtherIngredients,
  INGREDIENT_CATEGORIES,
} from '../ingredientChoices';
import { CollapsibleSection, FilterChips, GroupTitle, LongFilterGroup } from './FilterSection';

const MOST_COMMON = 20;

type Choice = {
  /** The names of the ingredients that every recipe must contain. */
  ingredientFilters: readonly string[];
  updateIngredientsFilter: (name: string) => void;
};

const withLabels = (names: readonly string[]) => names.map(name => [name, name] as const);

function SearchAllIngredients({ ingredientFilters, updateIngredientsFilter }: Choice) {
  // The user can choose several ingredients before the search screen closes, so these must always
  // use the latest filters.
  const add = useLatestCallback((name: string) => {
    // With an "Undo", the user would lose what was chosen before.
    if (ingredientFilters.includes(name)) {
      ToastService.showToast(`${capitalize(name)} is already in your filters`);
      return false;
    }
    updateIngredientsFilter(name);
    return ingredientFilters.length < MOST_INGREDIENTS;
  });
  const remove = useLatestCallback((name: string) => {
    if (ingredientFilters.includes(name)) updateIngredientsFilter(name);
  });
  const open = () =>
    NavigationService.navigate('SearchCoreIngredientsContainer', {
      onSelectIngredient: ({ node }) => add(node.name),
      onUndo: ({ node }) => remove(node.name),
    });
  return (
    <TouchableOpacity accessibilityRole="button" onPress={open} style={styles.search}>
      <Image source={require('../../../assets/icons/search.png')} style={styles.searchIcon} />
      <Text style={styles.searchText}>SEARCH ALL INGREDIENTS</Text>
    </TouchableOpacity>
  );
}

type ChoicesProps = Choice & {
  ingredients: readonly CategorisedIngredient[];
  /** The maximum number in each category. */
  most?: number;
};

function IngredientChoices({ ingredients, most, ...choice }: ChoicesProps) {
  const recent = useRecentRecipeFilters().data?.recentRecipeFilterSearches ?? [];
  const { ingredientFilters, updateIngredientsFilter } = choice;
  const categories = INGREDIENT_CATEGORIES.map(category => ({
    category,
    names: findMostUsed(ingredients, category, most),
  }));
  const others = findOtherIngredients(
    categories.flatMap(({ names }) => names),
    ingredientFilters,
    recent.flatMap(search => search.coreIngredientsFilter ?? []),
  );
  const chips = {
    currentFilters: ingredientFilters,
    filterType: 'Ingredient',
    updateFunction: updateIngredientsFilter,
  };
  return (
    <>
      <Text style={styles.text}>
        Select multiple ingredients to find recipes that use ALL the ingredients selected. Toggle on
        “Cook Now” to only see ingredients in your Pantry.
      </Text>
      <SearchAllIngredients {...choice} />
      {others.length > 0 && (
        <View>
          <GroupTitle title="All Ingredients" />
          <FilterChips {...chips} optionList={withLabels(others)} />
        </View>
      )}
      {categories.map(({ category, names }) => (
        <LongFilterGroup
          {...chips}
          key={category}
          optionList={withLabels(names)}
          title={category}
        />
      ))}
    </>
  );
}

function CommonIngredients(choice: Choice) {
  const { allIngredients: data, ...query } = useAllIngredientsWithCategory();
  return (
    <WhenKnown query={{ ...query, data }}>
      {({ edges }) => (
        <IngredientChoices
          {...choice}
          ingredients={edges.flatMap(({ node }) => (node.isRecipeIngredient ? [node] : []))}
          most={MOST_COMMON}
        />
      )}
    </WhenKnown>
  );
}

function PantryIngredients(choice: Choice) {
  return (
    <WhenKnown query={useHouseholdCoreIngredients()}>
      {({ householdPurchasesForAllCoreIngredients: { edges } }) => (
        <IngredientChoices
          {...choice}
          ingredients={edges.flatMap(({ node }) => (node.isSubstitute ? [] : [node.ingredient]))}
        />
      )}
    </WhenKnown>
  );
}

type Props = Choice & {
  /** Offers ingredients of the household's pantry, instead of the most common ones. */
  isInPantry: boolean;
};

/** Lets the user choose up to three ingredients that every recipe must contain. */
export const IngredientsFilter = ({ isInPantry, ...choice }: Props) => (
  <CollapsibleSection title={isInPantry ? 'Ingredients In My Pantry' : 'Ingredients'}>
    {isInPantry ? <PantryIngredients {...choice} /> : <CommonIngredients {...choice} />}
  </CollapsibleSection>
);

const styles = StyleSheet.create({
  text: TEXTS.note,
  search: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  searchIcon: { height: 20, tintColor: THEME_GREEN, width: 20 },
  searchText: TEXTS.link,
});
