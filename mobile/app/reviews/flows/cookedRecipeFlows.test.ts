import { call, takeEvery } from 'typed-redux-saga';
import { PROMPT_UPDATE_PANTRY } from '../../core/actions/actionTypes';
import { openOptionsModal } from '../../core/actions/modalActions';
import { promptToRateCookedRecipe } from '../../core/actions/recipeActions';
import { changeLoginState, login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { setShowcaseVisible } from '../../core/onboarding/showcase';
import { settled, startFlow } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { COOKED_RECIPE_QUERY } from '../../recipes/catalog/cookedRecipesCatalog';
import { USER_REVIEW_QUERY } from '../catalog/reviewsCatalog';
import { rootCookedRecipes } from './cookedRecipeFlows';

const read = answerTo(COOKED_RECIPE_QUERY);
const readReview = answerTo(USER_REVIEW_QUERY);
const cooked = (prompted: boolean) => ({
  userCookedRecipes: { edges: [{ node: { recipe: { id: '5' }, prompted } }] },
});

const asked: string[] = [];
const store = startFlow(function* root() {
  yield* takeEvery(PROMPT_UPDATE_PANTRY, () => {
    asked.push('pantry');
  });
  yield* call(rootCookedRecipes);
});

beforeEach(() => {
  jest.useFakeTimers();
  asked.length = 0;
});
afterEach(() => {
  setShowcaseVisible(false);
  store.dispatch(changeLoginState(false));
  store.dispatch(logUserOut());
  jest.useRealTimers();
});

test.each([
  ['a recipe that may have been cooked', async () => cooked(false), false, ['recipe 5']],
  ['a recipe that was asked about', async () => cooked(true), false, ['pantry']],
  ['no recipe', async () => ({ userCookedRecipes: { edges: [] } }), false, ['pantry']],
  ['no connection', async () => Promise.reject(OFFLINE), false, ['pantry']],
  ['a guided tour', async () => cooked(false), true, []],
] as const)(
  'with %s a session starts with one question at most',
  async (_, answer, tour, questions) => {
    read.mockImplementation(answer as never);
    setShowcaseVisible(tour);
    store.dispatch(login());
    await settled();
    await jest.advanceTimersByTimeAsync(1500);
    const { modalVisible, content } = store.getState().modal.optionsModal;
    if (modalVisible) {
      asked.push(`recipe ${(content as { props: { recipe: { id: string } } }).props.recipe.id}`);
    }
    expect(asked).toEqual(questions);
  },
);

test.each([
  ["a stranger's recipe", '9', async () => ({ userReview: null }), 'RateRecipeModal'],
  ["one's own recipe", '1', async () => ({ userReview: null }), undefined],
  ['a rated recipe', '9', async () => ({ userReview: { id: '4' } }), undefined],
  ['no connection', '9', async () => Promise.reject(OFFLINE), undefined],
  ['no answer', '9', () => new Promise(() => {}), undefined],
])('after cooking %s the sheet asks for stars or closes', async (_, publisherId, answer, sheet) => {
  read.mockImplementation(async () => cooked(true));
  readReview.mockImplementation(answer as never);
  knowRosa();
  store.dispatch(login());
  store.dispatch(openOptionsModal({ content: 'pantry' }));
  const recipe = { id: '5', publishedBy: { id: publisherId } };
  store.dispatch(promptToRateCookedRecipe({ recipe }));
  await settled();
  await jest.advanceTimersByTimeAsync(2000);
  const { modalVisible, content } = store.getState().modal.optionsModal;
  const shown = (content as { type: { displayName: string } } | undefined)?.type.displayName;
  expect([modalVisible, shown]).toEqual([!!sheet, sheet]);
});
