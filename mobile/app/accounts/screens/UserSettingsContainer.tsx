/*
 * Builds a fixed list of options and renders a row for each inside a settings page, which gets
 * `refetchUserQuerySilent` as its refresh handler. An option carries a screen name, a press
 * handler or both, and hands them to `SettingsOption` unchanged.
 */
import { useDispatch } from 'react-redux';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import { type Option, SettingsOption } from '../components/SettingsOption';
import { SettingsPage } from '../components/SettingsPage';
import { onEmailLarderix } from '../emailSupport';

/** The menu of all settings. */
export default function UserSettingsContainer(_: ScreenProps<'UserSettingsContainer'>) {
  const dispatch = useDispatch();
  // The names also serve as React keys below, so two options must not share one.
  const options: Option[] = [
    { name: 'Account', iconIsImage: true, screenName: 'AccountSettingsContainer' },
    {
      name: 'Stores',
      icon: '🛒',
      screenName: 'StoreListContainer',
      // Besides naming its screen, this entry records an onboarding step: a press dispatches
      // `STORES_REQUESTED`.
      onPress: () => dispatch(startOnboardingStep('STORES_REQUESTED')),
    },
    {
      name: 'Household',
      icon: '🏡',
      screenName: 'HouseholdListContainer',
    },
    {
      name: 'Preferences',
      icon: '💚',
      screenName: 'PreferencesContainer',
    },
    {
      name: 'Tutorials',
      icon: '🤠',
      screenName: 'Tutorials',
    },
    { name: 'Support', icon: '❓', onPress: onEmailLarderix },
    { name: 'About Larderix', icon: '📗', screenName: 'About' },
  ];
  return (
    <SettingsPage onRefresh={refetchUserQuerySilent} title="Settings">
      {options.map(option => (
        <SettingsOption key={option.name} option={option} />
      ))}
    </SettingsPage>
  );
}
