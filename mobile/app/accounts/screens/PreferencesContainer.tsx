/*
 * Lists the user's preferences as rows that show a current value or lead to the screen where a
 * setting is changed. The values are read from the user on each render, with defaults for what
 * isn't set. Only the unit system is changed from here, by a picker whose choice goes straight to
 * changeSettings; the other rows just navigate.
 */
import { openPicker } from '../../components/pickers/openPickers';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { AppColors } from '../../core/theme/colors';
import { changeSettings } from '../../core/user/changeSettings';
import { useUser } from '../../core/user/useUser';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { DEFAULT_SUBSTITUTION_LEVEL } from '../substitutionLevels';

/**
 * The keys are the stored level numbers, so renumbering them would give saved levels another name.
 */
const LEVEL_NAMES: Record<number, string> = {
  1: 'Exact Matches',
  2: 'Close Matches',
  3: 'Broad Matches',
  4: 'Stretch Matches',
  5: 'Custom Matches',
};

const UNIT_SYSTEMS = [
  { key: 'METRIC', label: 'Metric', value: 'METRIC' },
  { key: 'CUSTOMARY', label: 'Customary', value: 'CUSTOMARY' },
];

export default function PreferencesContainer({ navigation }: ScreenProps<'PreferencesContainer'>) {
  const me = useUser();
  // With || a stored 0 or null falls back to the default too, not only a missing user or
  // household.
  const level = me?.household?.substitutionLevel || DEFAULT_SUBSTITUTION_LEVEL;
  const unitSystem = me?.userSetting?.unitSystem || 'CUSTOMARY';

  const chooseUnitSystem = () =>
    openPicker({
      title: 'Unit System',
      options: UNIT_SYSTEMS,
      // The parameter hides the outer unitSystem: what is saved is the picked value, such as
      // 'METRIC', not the one shown so far.
      onValueChange: unitSystem => changeSettings('userSetting', { unitSystem }),
    });

  return (
    <SettingsPage isLoading={!me} title="Preferences">
      <SettingsRow
        name="Max Substitution Level"
        onPress={() =>
          NavigationService.navigate('SubstitutionSettingsContainer', { hideTabNav: true })
        }
        value={LEVEL_NAMES[level]}
        valueColor={AppColors.substitutionColors[level]}
      />
      <SettingsRow
        name="Unit System"
        onPress={chooseUnitSystem}
        value={capitalizeEveryWordInString(unitSystem)}
      />
      <SettingsRow
        name="Diets, Allergens & Dislikes"
        onPress={() => navigation.navigate('DietaryPreferencesContainer')}
      />
      <SettingsRow
        name="Notifications"
        onPress={() => navigation.navigate('NotificationsSettingsContainer')}
      />
    </SettingsPage>
  );
}
