import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { OptionsButton, SearchHeaderButtons } from '../../components/buttons/HeaderButtons';
import { LeftTitleHeader } from '../../components/headers/LeftTitleHeader';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useWhen } from '../../components/hooks/useWhen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { joinQueries } from '../../core/graphql/joinQueries';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { closeSheet, openSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { topModal } from '../../core/store/slices/modal';
import { showFailure } from '../../core/toast/failures';
import { openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { planSettings } from '../../planEditing/planNavigation';
import type { PlanNode } from '../../plans/catalog/planFields';
import { useNextPlan, usePlan, usePlanCategories } from '../../plans/catalog/usePlans';
import { setPlanContainerRef } from '../../plans/planContainerRef';
import { viewingPlan } from '../../plans/planState';
import { FollowPlanContainer } from '../components/FollowPlanContainer';
import { NextPlanContainer } from '../components/NextPlanContainer';
import { PastPlansListContainer } from '../components/PastPlansListContainer';
import { PlanIntroGetStartedModal } from '../components/PlanIntroGetStartedModal';
import { PlanOptionsModal } from '../components/PlanOptionsModal';
import { PlanPlaceholder } from '../components/PlanPlaceholder';
import { startNextPlan } from '../startNextPlan';

const TABS = ['PAST', 'CURRENT', 'NEXT'] as const;
type Tab = (typeof TABS)[number];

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
  const dispatch = useDispatch();
  const isPlanned = plan.planitemSet.edges.length > 0;
  const nextPlan = nextPlanQuery.data?.nextPlan;
  const isPreparing = !!nextPlan?.planitemSet.edges.length;
  // The first tab is chosen once. Otherwise, a dish that a housemate plans would take the next plan
  // from whoever is working on it. Only while there is no next plan, the current one may still come.
  const [chosenTab, setTab] = useState<Tab | undefined>(isPlanned ? 'CURRENT' : undefined);
  const tab = chosenTab ?? 'NEXT';
  useWhen(!chosenTab && isPlanned && !!nextPlan && !isPreparing, () => {
    const isAdding = !!topModal(appStore.getState());
    setTab(isAdding ? 'NEXT' : 'CURRENT');
  });
  const shownPlan = { PAST: null, CURRENT: plan, NEXT: nextPlan }[tab];

  // Other screens add to the plan that was last passed to `viewingPlan`, so that must be the one on
  // screen.
  const refreshViewingPlan = useLatestCallback(() => dispatch(viewingPlan(shownPlan)));
  useEffect(() => {
    dispatch(viewingPlan(shownPlan));
  }, [dispatch, shownPlan]);
  const showTab = useCallback((shown: Tab) => {
    setTab(shown);
    track('CHANGE_PLAN_TAB', { type: shown });
  }, []);
  // Nobody pressed the first tab.
  useOnMount(() => track('CHANGE_PLAN_TAB', { type: tab }));
  useEffect(() => {
    setPlanContainerRef({
      onViewPast: () => showTab('PAST'),
      onViewCurrent: () => showTab('CURRENT'),
      onViewNext: () => showTab('NEXT'),
      refreshViewingPlan,
    });
    return () => setPlanContainerRef(undefined);
  }, [refreshViewingPlan, showTab]);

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
      <ThemeTabs currentTab={tab} onChange={showTab} tabs={TABS} />
      <View style={styles.content}>{renderTab()}</View>
      {!isPlanned && <PlanIntroGetStartedModal />}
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
