import { StyleSheet, View } from 'react-native';
import { OptionsButton, SearchHeaderButtons } from '../../components/buttons/HeaderButtons';
import { LeftTitleHeader } from '../../components/headers/LeftTitleHeader';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useWhen } from '../../components/hooks/useWhen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { joinQueries } from '../../core/data/read';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { closeSheet, openSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { planSettings } from '../../planEditing/planNavigation';
import type { PlanNode } from '../../plans/catalog/planFields';
import { useNextPlan, usePlan, usePlanCategories } from '../../plans/catalog/usePlans';
import { FollowPlanContainer } from '../components/FollowPlanContainer';
import { NextPlanContainer } from '../components/NextPlanContainer';
import { PastPlansListContainer } from '../components/PastPlansListContainer';
import { PlanIntroGetStartedModal } from '../components/PlanIntroGetStartedModal';
import { PlanOptionsModal } from '../components/PlanOptionsModal';
import { PlanPlaceholder } from '../components/PlanPlaceholder';
import { startNextPlan } from '../startNextPlan';
import { PLAN_TABS, usePlanTabs } from '../usePlanTabs';

type Navigation = ScreenProps<'PlanContainer'>['navigation'];

type HeaderProps = { navigation: Navigation; plan?: PlanNode | null; nextPlan?: PlanNode | null };

function Header({ navigation, plan, nextPlan }: HeaderProps) {
  const edit = planSettings(plan ?? undefined);
  const openOptions = () =>
    openSheet(
      <PlanOptionsModal
        onAddNewItem={openAddToPlan}
        onEditPlan={() => {
          edit();
          closeSheet();
        }}
        onStartNextPlan={() => startNextPlan(nextPlan)}
      />,
    );
  const search = () => navigation.navigate('PlanCategorySearchContainer');
  return (
    <SearchHeader
      button
      disabled={!plan}
      onHeaderPressed={search}
      placeholder="Add to your Plan"
      style={styles.search}
      rightButtons={
        <SearchHeaderButtons>
          <OptionsButton label="Plan options" onPress={openOptions} />
        </SearchHeaderButtons>
      }
    />
  );
}

type PlansProps = {
  navigation: Navigation;
  plan: PlanNode;
  nextPlanQuery: ReturnType<typeof useNextPlan>;
  onRefresh: () => unknown;
};

function Plans({ navigation, plan, nextPlanQuery, onRefresh }: PlansProps) {
  const isPlanned = plan.planitemSet.edges.length > 0;
  const nextPlan = nextPlanQuery.data?.nextPlan;
  const isPreparing = !!nextPlan?.planitemSet.edges.length;
  const { tab, showTab, shownPlan } = usePlanTabs(plan, nextPlan);

  const start = () => startNextPlan(nextPlan);
  const renderTab = () => {
    if (tab === 'PAST')
      return <PastPlansListContainer showCurrentPlan={() => showTab('CURRENT')} />;
    if (tab === 'CURRENT') {
      return (
        <FollowPlanContainer
          hasNextPlan={isPreparing}
          onRefresh={onRefresh}
          onStartNextPlan={start}
          plan={plan}
        />
      );
    }
    return (
      <WhenKnown query={{ ...nextPlanQuery, data: nextPlan ?? undefined }}>
        {known => (
          <NextPlanContainer
            onRefresh={nextPlanQuery.refetch}
            onStartNextPlan={start}
            plan={known}
          />
        )}
      </WhenKnown>
    );
  };
  return (
    <>
      {tab === 'PAST' ? (
        <LeftTitleHeader noBorder style={styles.pastHeader} title="Past Plans" />
      ) : (
        <Header navigation={navigation} nextPlan={nextPlan} plan={shownPlan} />
      )}
      <ThemeTabs currentTab={tab} onChange={showTab} tabs={PLAN_TABS} />
      <View style={styles.content}>{renderTab()}</View>
      {!isPlanned && !!nextPlan && !isPreparing && <PlanIntroGetStartedModal />}
    </>
  );
}

/** The PLAN tab: shows the household's current, past and next plans. */
export default function PlanContainer({ navigation }: ScreenProps<'PlanContainer'>) {
  const nextPlanQuery = useNextPlan();
  const query = joinQueries({ current: usePlan(), categories: usePlanCategories() });
  const plan = query.data?.current.plan ?? undefined;

  useWhen(!plan && !!query.error, () => showFailure(query.error));

  return (
    <View style={styles.screen}>
      {!plan && <Header navigation={navigation} />}
      <WhenKnown query={{ ...query, data: plan }} waiting={<PlanPlaceholder />}>
        {known => (
          <Plans
            navigation={navigation}
            nextPlanQuery={nextPlanQuery}
            onRefresh={query.refetch}
            plan={known}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
  // Aligned with the days below.
  search: { paddingLeft: 15 },
  // The same height as the search field of the other tabs.
  pastHeader: { minHeight: 65, paddingLeft: 20 },
});
