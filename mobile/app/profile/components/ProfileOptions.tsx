import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { type Option, SettingsOption } from '../../accounts/components/SettingsOption';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { isChecklistStep } from '../../core/onboarding/checklistItems';
import { THEME_GREEN } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import type { CurrentUser } from '../../core/user/userCatalog';
import { inDollars, numberWithCommas } from '../../core/utils/numbers';
import type { useInvoiceInfoPastMonth } from '../../invoices/catalog/useSpending';
import { useSavedRecipeCount } from '../../recipes/catalog/useRecipeCollections';
import { openMyRecipes } from '../../recipes/openMyRecipes';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import {
  type StoreConnectionsQuery,
  useStoreConnections,
} from '../../retailers/catalog/useStoreConnections';
import { isOwnStoreConnecton, shownStatusOf } from '../../retailers/connectionStatus';

const NEEDS_USER = ['Invalid', 'Exception'];
const IN_USE = ['Verified', 'Checking', 'Unknown'];

function describeConnections({
  usersStoreConnections,
  loading,
}: StoreConnectionsQuery): Partial<Option> {
  if (!usersStoreConnections && loading) return { loading };
  const connections = usersStoreConnections?.edges.map(({ node }) => node) ?? [];
  const isOneOf = (statuses: string[]) => (connection: StoreConnectionNode) =>
    statuses.includes(shownStatusOf(connection) ?? '');
  // A housemate renews their own sign-in.
  if (connections.filter(({ id }) => isOwnStoreConnecton(id)).some(isOneOf(NEEDS_USER))) {
    return { buttonName: 'Error Update Required', buttonError: true };
  }
  const connected = connections.filter(isOneOf(IN_USE)).length;
  if (connected > 0) return { buttonName: `${connected} connected` };
  return { buttonName: 'Link Account', buttonSuccess: true };
}

type Steps = CurrentUser['onboardingstepSet'] | undefined;

function ChecklistProgress({ steps }: { steps: Steps }) {
  const items = steps?.edges.filter(({ node }) => isChecklistStep(node.step)) ?? [];
  const completed = items.filter(({ node }) => node.completed).length;
  const percent = items.length > 0 ? (100 * completed) / items.length : 0;
  return (
    <View style={styles.progress}>
      <Text style={styles.progressText}>Quick tips to get the most out of your groceries</Text>
      <View
        accessibilityLabel="Completed"
        accessible
        aria-valuemax={100}
        aria-valuemin={0}
        aria-valuenow={Math.round(percent)}
        role="progressbar"
        style={styles.track}
      >
        <View style={[styles.fill, { width: `${percent}%` }]} testID="checklist-progress" />
      </View>
    </View>
  );
}

type Props = { steps: Steps; spending: ReturnType<typeof useInvoiceInfoPastMonth> };

/** The links on the user's own profile, each with a short summary. */
export function ProfileOptions({ steps, spending }: Props) {
  const storeConnections = useStoreConnections();
  const dispatch = useDispatch();
  const spent = spending.data?.invoiceInfoPastMonth?.totalCost;
  const savedCount = useSavedRecipeCount();
  const options: Option[] = [
    {
      name: 'Stores',
      icon: '🛒',
      screenName: 'StoreListContainer',
      onPress: () => dispatch(startOnboardingStep('STORES_REQUESTED', { cameFromProfile: true })),
      ...describeConnections(storeConnections),
    },
    {
      name: 'Receipts',
      icon: '🧾',
      screenName: 'InvoiceListContainer',
      loading: spending.loading,
      buttonName: spent ? `${inDollars(spent)} last 30 days` : undefined,
    },
    {
      name: 'My Recipes',
      icon: '🥘',
      screenName: 'RecipeSearchContainer',
      onPress: openMyRecipes,
      buttonName: savedCount ? `${numberWithCommas(savedCount)} saved` : undefined,
    },
    {
      name: 'How To Use Larderix',
      icon: '💡',
      screenName: 'OnboardingChecklist',
      onPress: () => NavigationService.navigate('OnboardingChecklist', { hideTabNav: true }),
      extraContent: <ChecklistProgress steps={steps} />,
    },
  ];
  return (
    <View style={styles.options}>
      {options.map(option => (
        <SettingsOption key={option.name} option={option} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  options: COLUMN,
  progress: { marginTop: 6, paddingLeft: 38 },
  progressText: { ...TEXTS.note, lineHeight: 18 },
  track: {
    backgroundColor: '#CFF5E7',
    borderRadius: 3,
    height: 5,
    marginTop: 8,
    overflow: 'hidden',
  },
  fill: { backgroundColor: THEME_GREEN, borderRadius: 3, height: 5 },
});
