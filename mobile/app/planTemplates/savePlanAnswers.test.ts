import { answerTo } from '../core/data/testing';
import {
  UPDATE_HOUSEHOLD_MUTATION,
  UPDATE_NOTIFICATION_PREFERENCES_MUTATION,
} from '../core/user/userCatalog';
import { QUESTION_ANSWER_MUTATION } from '../plans/catalog/dietPreferencesCatalog';
import { describeDiets, describePeople } from './components/PlanAnswersSummary';
import { DIETS_QUESTION, GOAL_QUESTION, toggleAnswer } from './planQuestions';
import { savePlanAnswers } from './savePlanAnswers';

const answers = answerTo(QUESTION_ANSWER_MUTATION, { questionAnswerMutation: { success: true } });
const household = answerTo(UPDATE_HOUSEHOLD_MUTATION, {
  updateHouseholdMutation: { success: true },
});
const reminder = answerTo(UPDATE_NOTIFICATION_PREFERENCES_MUTATION);

beforeEach(() => {
  for (const sent of [answers, household, reminder]) sent.mockClear();
});

test('skipping the questions doesn’t change the stored answers', async () => {
  await savePlanAnswers({ chosen: {}, counted: {} });
  expect(answers).not.toHaveBeenCalled();
  expect(household).not.toHaveBeenCalled();
  expect(reminder).not.toHaveBeenCalled();
});

test('who counts only the children doesn’t decide about the adults', async () => {
  await savePlanAnswers({ chosen: {}, counted: { children: 2 } });
  expect(household.mock.calls).toEqual([[{ childCount: 2 }]]);
});

test('diets are stored as answers to the question from which the filters read them', async () => {
  const taps = ['Keto', 'Paleo', 'Keto', 'Vegan'];
  const diets = taps.reduce<readonly string[]>(
    (chosen, tap) => toggleAnswer(DIETS_QUESTION, chosen, tap),
    [],
  );
  await savePlanAnswers({ chosen: { DIET_PREFERENCE: diets }, counted: {} });
  expect(answers.mock.calls).toMatchObject([
    [
      {
        questionKey: 'DIET_PREFERENCE',
        questionText: 'Which diets are you interested in?',
        added: ['Paleo', 'Vegan'],
        removed: [],
      },
    ],
  ]);
});

test('a goal replaces the former one or removes it', () => {
  expect(toggleAnswer(GOAL_QUESTION, ['Lose Weight'], 'Save Time')).toEqual(['Save Time']);
  expect(toggleAnswer(GOAL_QUESTION, ['Save Time'], 'Save Time')).toEqual([]);
});

test.each([
  [[], 'a Healthy diet'],
  [['Keto'], 'a Keto diet'],
  [['Keto', 'Vegan'], 'Keto and Vegan diets'],
  [['Keto', 'Paleo', 'Vegan'], 'Keto, Paleo and Vegan diets'],
])('%j is told as "%s"', (diets, text) => {
  expect(describeDiets(diets)).toBe(text);
});

test.each([
  [1, 0, 'For 1 adult'],
  [2, 1, 'For 2 adults\nand 1 child'],
  [1, 3, 'For 1 adult\nand 3 children'],
])('%d and %d people', (adults, children, text) => {
  expect(describePeople({ adults, children })).toBe(text);
});
