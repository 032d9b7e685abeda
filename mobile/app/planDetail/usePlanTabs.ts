import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { useOnMount } from '../components/hooks/useOnMount';
import { useWhen } from '../components/hooks/useWhen';
import { track } from '../core/analytics/track';
import { appStore } from '../core/store/appStore';
import { topModal } from '../core/store/slices/modal';
import type { PlanNode } from '../plans/catalog/planFields';
import { useWhenPlanIsUpToDate } from '../plans/catalog/useWhenPlanIsUpToDate';
import { setPlanContainerRef } from '../plans/planContainerRef';
import { viewingPlan } from '../plans/planState';

export const PLAN_TABS = ['PAST', 'CURRENT', 'NEXT'] as const;
type Tab = (typeof PLAN_TABS)[number];

type Filled = Pick<PlanNode, 'planitemSet'>;

const firstTab = (plan?: Filled | null): Tab | undefined =>
  plan?.planitemSet.edges.length ? 'CURRENT' : undefined;

/** Returns the chosen tab and its plan. Other screens change it through `getPlanContainerRef`. */
export function usePlanTabs(plan: PlanNode, nextPlan?: PlanNode | null) {
  const dispatch = useDispatch();
  const isPlanned = plan.planitemSet.edges.length > 0;
  const isPreparing = !!nextPlan?.planitemSet.edges.length;
  // The tab stays when a housemate plans the first dish of the current plan, because the user may
  // be working on the next one. Only an empty next plan gives way to the current plan.
  const [chosenTab, setTab] = useState(firstTab(plan));
  const tab = chosenTab ?? 'NEXT';
  useWhen(!chosenTab && isPlanned && !!nextPlan && !isPreparing, () => {
    const isAdding = !!topModal(appStore.getState());
    setTab(isAdding ? 'NEXT' : 'CURRENT');
  });
  // The plan that is shown at first may be that of the last run, which a housemate has emptied
  // since.
  const screen = useContext(NavigationContext);
  const hasPressedTab = useRef(false);
  const chooseAgain = useLatestCallback((latest?: Filled | null) => {
    const isAdding = !!topModal(appStore.getState()) || screen?.isFocused() === false;
    if (!hasPressedTab.current && !isAdding) setTab(firstTab(latest));
  });
  useWhenPlanIsUpToDate(chooseAgain);
  // The next plan stays on screen when a housemate starts it, because the user may be filling it.
  const prepared = useRef<string>(undefined);
  useEffect(() => {
    if (tab !== 'NEXT') prepared.current = undefined;
    else if (prepared.current === plan.id) setTab('CURRENT');
    else prepared.current ??= nextPlan?.id;
  }, [tab, plan.id, nextPlan?.id]);
  const shownPlan = { PAST: null, CURRENT: plan, NEXT: nextPlan }[tab];

  // Other screens add to the plan that was last passed to `viewingPlan`, so that must be the one on
  // screen.
  useEffect(() => {
    dispatch(viewingPlan(shownPlan));
  }, [dispatch, shownPlan]);
  const showTab = useCallback((shown: Tab) => {
    hasPressedTab.current = true;
    setTab(shown);
    track('CHANGE_PLAN_TAB', { type: shown });
  }, []);
  // The first tab is shown without a press, so `showTab` hasn't reported it.
  useOnMount(() => track('CHANGE_PLAN_TAB', { type: tab }));
  useEffect(() => {
    setPlanContainerRef({
      onViewPast: () => showTab('PAST'),
      onViewCurrent: () => showTab('CURRENT'),
      onViewNext: () => showTab('NEXT'),
    });
    return () => setPlanContainerRef(undefined);
  }, [showTab]);

  return { tab, showTab, shownPlan };
}
