import { request } from '../core/graphql/send';
import { saveInOrder } from '../core/session/savesInOrder';
import { UPDATE_NOTIFICATION_PREFERENCES_MUTATION } from '../core/user/updateUser';
import { UPDATE_HOUSEHOLD_MUTATION } from '../core/user/userCatalog';
import { QUESTION_ANSWER_MUTATION } from '../plans/catalog/dietPreferencesCatalog';
import type { People } from './components/PeopleQuestion';
import type { Schedule } from './components/ScheduleMealPlanQuestionContainer';
import { LIST_QUESTIONS } from './planQuestions';

export type PlanAnswers = {
  /** The selected answers by the key of their question. */
  chosen: Readonly<Record<string, readonly string[]>>;
  people: People;
  schedule?: Schedule;
};

/** Saves all answers. Throws when one of them could not be saved. */
export const savePlanAnswers = ({ chosen, people, schedule }: PlanAnswers) =>
  Promise.all([
    ...LIST_QUESTIONS.flatMap(({ key, question }) => {
      const answerList = [...(chosen[key] ?? [])];
      if (answerList.length === 0) return [];
      const variables = { questionText: question, questionKey: key, answerList };
      return saveInOrder([key], () => request(QUESTION_ANSWER_MUTATION, variables));
    }),
    request(UPDATE_HOUSEHOLD_MUTATION, { adultCount: people.adults, childCount: people.children }),
    request(UPDATE_NOTIFICATION_PREFERENCES_MUTATION, {
      scheduleMealPlanDayOfWeek: schedule?.dayOfWeek ?? null,
      scheduleMealPlanHour: schedule?.dayHour ?? null,
    }),
  ]);
