import { useWhen } from '../components/hooks/useWhen';
import { LoadingModal, LoadingOverlay } from '../components/sheets/LoadingModal';
import { QuestionSheet } from '../components/sheets/QuestionSheet';
import { send } from '../core/data/send';
import { closeSheet, openSheet, openSheetAbove, useSheet } from '../core/sheets';
import { showFailure } from '../core/toast/failures';
import dayjs from '../core/utils/dayjs';
import { getTodayKey } from '../core/utils/dayKeys';
import { openStartSheet } from '../planEditing/planSheets';
import type { PlanNode } from '../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { useNextPlan } from '../plans/catalog/usePlans';
import { getPlanStart } from '../plans/planDates';
import { refetchPlan } from '../plans/refetchPlan';

const written = (day: dayjs.Dayjs) => day.format('MMMM Do');

type Props = { plan: PlanNode; firstDay: dayjs.Dayjs; isAhead: boolean };

/** Offers to begin the plan today instead of on its planned first day. */
function UpdateStartDateModal({ plan, firstDay, isAhead }: Props) {
  const startToday = async () => {
    const planningToStartAt = getTodayKey();
    const close = openSheetAbove(<LoadingModal text="CHANGING START DATE" />);
    const isChanged = await send(EDIT_PLAN_MUTATION, { planId: plan.id, planningToStartAt });
    close();
    if (!isChanged) return;
    refetchPlan(plan);
    openStartSheet({ ...plan, planningToStartAt });
  };
  const planned = written(firstDay);
  return (
    <QuestionSheet
      mainButton="Change Start Date To Today"
      onMainPress={startToday}
      onOtherPress={() => openStartSheet(plan)}
      onPressOutside={closeSheet}
      otherButton={`Keep ${planned} Start Date`}
      text={`Today's date is ${written(dayjs())} which is ${isAhead ? 'before' : 'past'} the scheduled start date for your Next Plan, ${planned}.\n\nWould you like to change the start date to today and update the scheduled days of all the items on your Next Plan?`}
      title="Update Start Date"
    />
  );
}
UpdateStartDateModal.displayName = 'UpdateStartDateModal';

/** Waits for the next plan, which may still be loading when the user wants to start it. */
function WaitForNextPlan() {
  const { closeSheet, isInFront } = useSheet();
  const { data, error } = useNextPlan();
  useWhen(!!data, () => {
    if (!isInFront()) return;
    closeSheet();
    startNextPlan(data?.nextPlan ?? null);
  });
  useWhen(!data && !!error, () => {
    showFailure(error);
    closeSheet();
  });
  return <LoadingOverlay onPress={closeSheet} text="PREPARING PLAN" />;
}

/**
 * Starts the plan, which is undefined while it isn't known. If its first day is more than one day
 * before or after today, the user is asked first.
 */
export function startNextPlan(plan?: PlanNode | null) {
  if (plan === undefined) openSheet(<WaitForNextPlan />);
  if (!plan) return;
  const firstDay = plan.planningToStartAt ? getPlanStart(plan) : undefined;
  // The first day begins at midnight in UTC, so the local time is compared as if it were UTC.
  const localNow = dayjs().utc(true);
  const daysAhead = firstDay?.diff(localNow, 'day', true) ?? 0;
  if (!firstDay || Math.abs(daysAhead) <= 1) openStartSheet(plan);
  else openSheet(<UpdateStartDateModal firstDay={firstDay} isAhead={daysAhead > 0} plan={plan} />);
}
