import { call, delay, put, take } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { END_SHOWCASE_FLOW, SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { startShowcaseFlow } from '../../core/actions/onboardingActions';
import { COOK_NOW_TOGGLED } from '../../core/actions/recipeFilterActions';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { completeOnce, getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { getShowcaseItems, setShowcaseVisible } from '../../core/onboarding/showcase';
import { canPrompt } from '../../core/session/canPrompt';
import { duringSession } from '../../core/store/duringSession';
import { onEach } from '../../core/store/onEach';
import { knownUser } from '../../core/user/currentUser';
import { askUser, isStillOpen, offerTour } from './askUser';

const FOODS_FOR_COOK_NOW = 50;
const SESSIONS_BEFORE_WRITING = 3;
const RECIPES_ARE_DRAWN_MS = 1000;

const CookIntroModal = lazySheet('CookIntroModal', () => import('../components/tourIntros'));
const CreateRecipePromptModal = lazySheet(
  'CreateRecipePromptModal',
  () => import('../components/CreateRecipePromptModal'),
);

/** The switch belongs to the tab with all recipes, which may lie behind another one. */
async function isCookNowShown() {
  const target = getShowcaseItems().find(({ id }) => id === 'COOK_NOW');
  return !!(target?.measure ? await target.measure() : target);
}

function* pointAtCookNow() {
  setShowcaseVisible(true);
  try {
    yield* put(startShowcaseFlow('SHOWCASE_COOK_NOW'));
    yield* take(END_SHOWCASE_FLOW);
  } finally {
    setShowcaseVisible(false);
  }
}

function* offerToWriteRecipe() {
  if (!(yield* isStillOpen('CREATE_RECIPE_PROMPT'))) return;
  const answer = yield* askUser(<CreateRecipePromptModal />, 'CREATE_RECIPE_PROMPT');
  if (answer) yield* call(() => completeOnce('CREATE_RECIPE_PROMPT'));
}

/**
 * When the user opens the recipes, shows the first prompt that is due, and no other one in this
 * visit.
 */
function* recipesFlow() {
  let hasSeenCookNow = false;
  yield* onEach<ScreenChange>(SCREEN_CHANGED, function* ({ payload }) {
    if (payload.screenName !== 'RecipeSearchContainer') return;
    const steps = getCurrentOnboardingStatus();
    if (!steps.recipeTabs) {
      yield* offerTour({
        intro: <CookIntroModal />,
        step: 'RECIPE_TABS',
        tour: 'SHOWCASE_COOK_FLOW_ONBOARDING',
      });
      return;
    }
    yield* delay(RECIPES_ARE_DRAWN_MS);
    if (!canPrompt() || currentScreenName() !== 'RecipeSearchContainer') return;
    const user = knownUser();
    const foods = user?.household?.coreIngredientCount ?? 0;
    // The back end is still searching for recipes that fit the new pantry.
    const isJustSetUp = steps.selectProducts && !steps.calculateRecipes;
    if (!steps.enabledCookNow && !hasSeenCookNow && foods >= FOODS_FOR_COOK_NOW) {
      if (!(yield* call(isCookNowShown))) return;
      hasSeenCookNow = true;
      yield* call(pointAtCookNow);
    } else if (
      !steps.createRecipePrompt &&
      !isJustSetUp &&
      (user?.sessionCount ?? 0) >= SESSIONS_BEFORE_WRITING
    ) {
      yield* call(offerToWriteRecipe);
    }
  });
}

export const cookFlow = () => duringSession(recipesFlow);

/** Once the user has turned on the switch, the hint isn't needed any more. */
export function* completeEnableCookNowOnboardingFlow() {
  const turnsOn = (action: { type: string; payload?: unknown }) =>
    action.type.startsWith(COOK_NOW_TOGGLED) && action.payload === true;
  yield* onEach(turnsOn, () => completeOnce('ENABLED_COOK_NOW'));
}
