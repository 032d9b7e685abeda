import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SettingsPage } from '../../accounts/components/SettingsPage';
import { SettingsRow } from '../../accounts/components/SettingsRow';
import { FilterButton } from '../../components/buttons/FilterButton';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { refreshAllergensDiets } from '../../core/actions/recipeFilterActions';
import { getFilterButtonStyle, getFilterButtonTextStyle } from '../../core/filters/filterChips';
import { useRecipeFilterToggles } from '../../core/filters/useRecipeFilterToggles';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { TEXTS } from '../../core/theme/texts';
import { changeSettings } from '../../core/user/changeSettings';
import { useUser } from '../../core/user/useUser';
import { allergensFilterOptions, dietFilterOptions } from '../../recipeSearch/filterOptions';

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={styles.title}>
      {title.toUpperCase()}
    </Text>
    {children}
  </View>
);

type ChoicesProps = {
  group: 'Diet' | 'Allergens';
  options: typeof dietFilterOptions;
  chosen: readonly string[];
  onToggle: (value: string) => void;
};

const Choices = ({ group, options, chosen, onToggle }: ChoicesProps) => (
  <View style={styles.chips}>
    {options.map(option => (
      <FilterButton
        item={option}
        key={option[0]}
        prefix={group === 'Allergens' ? 'NO ' : undefined}
        selected={chosen.includes(option[1])}
        style={getFilterButtonStyle(chosen, option[1], group)}
        textStyle={getFilterButtonTextStyle(chosen, option[1], group)}
        updateFunction={value => {
          onToggle(value);
          // If this fails, the next change records the step.
          completeOnce('SET_DIET_PREFERENCES').catch(logError);
        }}
      />
    ))}
  </View>
);

export default function DietaryPreferencesContainer({
  navigation,
  route,
}: ScreenProps<'DietaryPreferencesContainer'>) {
  const filters = useRecipeFilterToggles({ route });
  const dispatch = useDispatch();
  const rememberDietsAllergens = useUser()?.userSetting?.rememberDietsAllergens ?? false;

  const setRememberDietsAllergens = async (remember: boolean) => {
    const isSaved = await changeSettings('userSetting', { rememberDietsAllergens: remember });
    if (isSaved && remember) dispatch(refreshAllergensDiets(true));
  };

  const disliked = filters.dislikedIngredientsFilters;
  return (
    <SettingsPage bottomBorder title="Dietary Preferences">
      <Section title="Diets">
        <View style={styles.remember}>
          <SettingsRow
            control={
              <ThemeSwitch
                name="Always apply diet & allergen filters"
                onValueChange={setRememberDietsAllergens}
                value={rememberDietsAllergens}
              />
            }
            name="Always apply diet & allergen filters"
          />
        </View>
        <Choices
          chosen={filters.dietFilters}
          group="Diet"
          onToggle={filters.updateDietFilters}
          options={dietFilterOptions}
        />
      </Section>
      <Section title="Allergens">
        <Choices
          chosen={filters.allergenFilters}
          group="Allergens"
          onToggle={filters.updateAllergenFilters}
          options={allergensFilterOptions}
        />
      </Section>
      <Section title="Disliked Ingredients">
        <Text style={styles.text}>
          Prevent recipes that use specific ingredients from{'\n'}showing in the search results
        </Text>
        <View style={styles.chips}>
          {disliked.map(name => (
            <FilterButton
              item={[name, name]}
              key={name}
              showRemoveButton
              style={getFilterButtonStyle(disliked, name, 'Disliked Ingredients')}
              textStyle={getFilterButtonTextStyle(disliked, name, 'Disliked Ingredients')}
              updateFunction={filters.updateDislikedIngredientsFilters}
            />
          ))}
        </View>
        <ThemeButtonText
          onPress={() =>
            navigation.navigate('SelectDislikedIngredientsContainer', {
              filterReducerName: filters.filterReducerName,
            })
          }
          style={styles.link}
          text="SELECT DISLIKED INGREDIENTS"
        />
      </Section>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 22, paddingHorizontal: 20 },
  title: TEXTS.group,
  remember: { marginHorizontal: -20 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 14 },
  text: { ...TEXTS.note, marginTop: 10 },
  link: { alignSelf: 'flex-start', marginTop: 18 },
});
