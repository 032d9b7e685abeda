import { sendChanges } from '../core/data/connection';
import { request } from '../core/data/send';
import { changeSettings } from '../core/user/changeSettings';
import { QUESTION_ANSWER_MUTATION } from '../plans/catalog/dietPreferencesCatalog';
import { type AnswerField, changeAnswers, QUESTIONS } from '../plans/dietAnswers';
import type { People } from './components/PeopleQuestion';
import type { Schedule } from './components/ScheduleMealPlanQuestionContainer';
import { GOAL_QUESTION } from './planQuestions';

export type PlanAnswers = {
  /** The selected answers by the key of their question. */
  chosen: Readonly<Record<string, readonly string[]>>;
  /** Without an answer, the household's size stays as it is. */
  counted: Partial<People>;
  schedule?: Schedule;
};

/** Saves all answers. Without a connection, those about diets and the household are saved later. */
export async function savePlanAnswers({ chosen, counted, schedule }: PlanAnswers) {
  // What the user has answered elsewhere stays: an allergy doesn't end with a new plan.
  for (const field of Object.keys(QUESTIONS) as AnswerField[]) {
    const added = chosen[QUESTIONS[field].questionKey] ?? [];
    if (added.length > 0) changeAnswers(field, { added });
  }
  const { adults, children } = counted;
  if (adults !== undefined) changeSettings('household', { adultCount: adults });
  if (children !== undefined) changeSettings('household', { childCount: children });
  if (schedule) {
    changeSettings('notifications', {
      scheduleMealPlanDayOfWeek: schedule.dayOfWeek,
      scheduleMealPlanHour: schedule.dayHour,
    });
  }
  await sendChanges();
  const { key, question } = GOAL_QUESTION;
  const answerList = [...(chosen[key] ?? [])];
  if (answerList.length === 0) return;
  await request(QUESTION_ANSWER_MUTATION, { questionText: question, questionKey: key, answerList });
}
