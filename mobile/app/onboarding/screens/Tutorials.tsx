/*
 * Lists the onboarding explanations as settings rows. The checklist row navigates to its screen,
 * while a tour's row locks the screen, switches to the tab and then dispatches the start of the
 * tour through `appStore`. The lock comes first, so that it is already in place when the tab
 * appears.
 */
import { SettingsPage } from '../../accounts/components/SettingsPage';
import { SettingsRow } from '../../accounts/components/SettingsRow';
import { lockShowcaseModal } from '../../core/actions/modalActions';
import { startShowcaseFlow } from '../../core/actions/onboardingActions';
import { navToTabs } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { TourName } from '../../core/onboarding/tourNames';
import { appStore } from '../../core/store/appStore';

/**
 * A first step without `on` is searched for only two seconds, so the tab gets this head start to
 * draw its elements.
 */
const TAB_IS_DRAWN_MS = 500;

const watch = (tab: 'PurchaseSearchContainer' | 'Cook', tour: TourName) => () => {
  // On its first visit, the tab would otherwise offer a tour itself.
  appStore.dispatch(lockShowcaseModal());
  navToTabs(tab);
  setTimeout(() => appStore.dispatch(startShowcaseFlow(tour)), TAB_IS_DRAWN_MS);
};

/** Lists all guided tours and explanations, so that the user can see them again. */
export default function Tutorials({ navigation }: ScreenProps<'Tutorials'>) {
  return (
    <SettingsPage title="Tutorials">
      <SettingsRow
        name="Getting Started Checklist"
        onPress={() => navigation.navigate('OnboardingChecklist', { hideTabNav: true })}
      />
      <SettingsRow
        name="Pantry Introduction"
        onPress={watch('PurchaseSearchContainer', 'SHOWCASE_PANTRY_FLOW_SETTINGS')}
      />
      <SettingsRow
        name="Cook Introduction"
        onPress={watch('Cook', 'SHOWCASE_COOK_FLOW_SETTINGS')}
      />
    </SettingsPage>
  );
}
