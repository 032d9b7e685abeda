import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SettingsRow } from '../../accounts/components/SettingsRow';
import { EnterTextModal } from '../../components/common/EnterTextModal';
import { openDatePicker, openPicker } from '../../components/common/openPickers';
import SimpleHeader from '../../components/common/SimpleHeader';
import { WhenKnown } from '../../components/common/WhenKnown';
import { track } from '../../core/analytics/track';
import type { VariablesOf } from '../../core/graphql/graphql';
import { send } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { pluralize } from '../../core/utils/units';
import type { PlanNode } from '../../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { useNextPlan, usePlan } from '../../plans/catalog/usePlans';
import { toDayKey } from '../../plans/planDates';
import {
  DEFAULT_DIET_NAME,
  DIETS,
  PLAN_DESCRIPTION_LIMIT,
  PLAN_TITLE_LIMIT,
} from '../../plans/planValues';
import { refetchPlan } from '../../plans/refetchPlan';
import { PlanSyncSwitch } from '../components/PlanSyncSwitch';

dayjs.extend(advancedFormat);
dayjs.extend(customParseFormat);

const MAX_PLAN_PEOPLE = 8;
const MAX_PLAN_DAYS = 14;
const NO_DIET = 'NO DIET';

const people = (count: number) => `${count} ${count === 1 ? 'PERSON' : 'PEOPLE'}`;
const days = (count: number) => pluralize(count, 'DAY', true);

const counts = (most: number, label: (count: number) => string) =>
  Array.from({ length: most }, (_, index) => ({
    key: `${index + 1}`,
    label: label(index + 1),
    value: index + 1,
  }));

type Change = Omit<VariablesOf<typeof EDIT_PLAN_MUTATION>, 'planId'>;

/** Sends only what was changed: a housemate may be changing something else. */
function usePlanSettings(plan: PlanNode) {
  const [unsaved, setUnsaved] = useState<Change>({});
  const save = async (change: Change) => {
    setUnsaved(earlier => ({ ...earlier, ...change }));
    const answer = await send(EDIT_PLAN_MUTATION, { planId: plan.id, ...change });
    if (answer) await refetchPlan(plan);
    // What is stored shows again, also after a failure.
    setUnsaved(({ ...others }) => {
      for (const name of Object.keys(change) as (keyof Change)[]) {
        if (others[name] === change[name]) delete others[name];
      }
      return others;
    });
    return !!answer;
  };
  const diet = unsaved.dietName ?? plan.diet?.name;
  const shown = {
    title: unsaved.title ?? plan.name ?? '',
    numberOfPeople: unsaved.numberOfPeople ?? plan.numberOfPeople,
    numberOfDays: unsaved.numberOfDays ?? plan.numberOfDays,
    diet: !diet || diet === DEFAULT_DIET_NAME ? NO_DIET : diet.toUpperCase(),
    firstDay: unsaved.planningToStartAt ?? plan.planningToStartAt ?? plan.startedFollowingAt,
    description: unsaved.description ?? plan.description ?? '',
  };
  return { shown, save };
}

function Settings({ plan, openStartDate }: { plan: PlanNode; openStartDate?: boolean }) {
  const { shown, save } = usePlanSettings(plan);
  const placeholder = plan.currentState === 'NEXT' ? 'Next Plan' : 'My Plan';

  const editTitle = () =>
    openSheet(
      <EnterTextModal
        limit={PLAN_TITLE_LIMIT}
        onSave={title => save({ title })}
        placeholder={placeholder}
        required
        text={shown.title}
        title="Plan Title"
      />,
    );
  const editNote = () =>
    openSheet(
      <EnterTextModal
        limit={PLAN_DESCRIPTION_LIMIT}
        onSave={description => save({ description })}
        placeholder="Add an author note"
        text={shown.description}
        title="Author Note"
      />,
    );
  const pickPeople = () =>
    openPicker({
      title: 'Number of People',
      options: counts(MAX_PLAN_PEOPLE, people),
      onValueChange: numberOfPeople => save({ numberOfPeople }),
    });
  const pickDays = () =>
    openPicker({
      title: 'Number of Days',
      options: counts(MAX_PLAN_DAYS, days),
      onValueChange: numberOfDays => {
        save({ numberOfDays });
        track('CHANGE_PLAN_NUMBER_OF_DAYS', { count: `${numberOfDays}` });
      },
    });
  const pickDiet = () =>
    openPicker({
      title: 'Diet',
      options: [DEFAULT_DIET_NAME, ...DIETS].map(value => ({
        key: value,
        label: value === DEFAULT_DIET_NAME ? NO_DIET : value.toUpperCase(),
        value,
      })),
      onValueChange: (dietName, { label }) => {
        save({ dietName });
        track('CHANGE_PLAN_DIET', { name: label });
      },
    });
  const pickFirstDay = () =>
    openDatePicker({
      onSelect: text => {
        const planningToStartAt = toDayKey(dayjs(text, 'MMMM Do, YYYY'));
        // The day counter of the current plan begins there too.
        const isFollowed = plan.currentState === 'FOLLOWING';
        save({ planningToStartAt, ...(isFollowed && { startedFollowingAt: planningToStartAt }) });
        track('CHANGE_PLAN_START_DATE');
      },
    });

  const openFirstDay = useEffectEvent(pickFirstDay);
  useEffect(() => {
    if (openStartDate) openFirstDay();
  }, [openStartDate]);

  return (
    <ScrollView>
      <View style={styles.sync}>
        <PlanSyncSwitch plan={plan} />
      </View>
      <SettingsRow name="Title" onPress={editTitle} value={shown.title || placeholder} />
      <SettingsRow
        name="Number of People"
        onPress={pickPeople}
        value={people(shown.numberOfPeople)}
      />
      <SettingsRow name="Diet" onPress={pickDiet} value={shown.diet} />
      <SettingsRow name="Number of Days" onPress={pickDays} value={days(shown.numberOfDays)} />
      <SettingsRow
        name="Start Date"
        onPress={pickFirstDay}
        value={shown.firstDay ? dayjs.utc(shown.firstDay).format('MMMM Do').toUpperCase() : ''}
      />
      <SettingsRow name="Author Note" onPress={editNote} value={shown.description} />
    </ScrollView>
  );
}

/** How long a plan is, when it begins and for whom it is. */
export default function EditPlanMetaContainer({ route }: ScreenProps<'EditPlanMetaContainer'>) {
  const { plan: opened, openStartDate } = route.params ?? {};
  const planQuery = usePlan();
  const nextPlanQuery = useNextPlan();
  const nextPlan = nextPlanQuery.data?.nextPlan;
  const isNext = !!opened && opened.id === nextPlan?.id;
  const query = isNext ? nextPlanQuery : planQuery;
  const plan = isNext ? nextPlan : planQuery.data?.plan;
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Edit Plan" />
      <WhenKnown query={{ ...query, data: plan ?? undefined }}>
        {known => <Settings openStartDate={openStartDate} plan={known} />}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  sync: { alignItems: 'flex-end', padding: 20 },
});
