import { fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { UPDATE_COOKED_RECIPE_PROMPT } from '../catalog/cookedRecipesCatalog';
import { PromptConfirmRecipe } from './PromptConfirmRecipe';

const answer = answerTo(UPDATE_COOKED_RECIPE_PROMPT, {
  cookedRecipeMutation: { cookedRecipe: {} },
});
const completeStep = answerTo(ONBOARDING_MUTATION);
answerTo(USER_QUERY);
const toldOfNetwork = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const cookedStep = (completed: boolean) => ({
  edges: [
    { node: { step: 'COOK_A_RECIPE', completed, completedAt: null, extraData: null, position: 1 } },
  ],
});

async function press(button: string, hasCookedBefore = false) {
  jest.clearAllMocks();
  knowRosa({ onboardingstepSet: cookedStep(hasCookedBefore) });
  const store = await renderSheet(<PromptConfirmRecipe recipe={{ id: '5', title: 'Soup' }} />);
  await fireEvent.press(screen.getByText(button));
  await settled();
  const { modalVisible, content } = store.getState().modal.optionsModal;
  const { displayName } = (content as { type?: { displayName?: string } } | undefined)?.type ?? {};
  return modalVisible ? (displayName ?? 'prompt') : 'closed';
}

test.each([
  [false, 1],
  [true, 0],
])('who cooked is asked about the pantry; cooked before: %s', async (before, stepsCompleted) => {
  expect(await press("Yes, let's update the pantry", before)).toBe('PromptUpdatePantryRecipe');
  expect(answer).toHaveBeenCalledWith({ recipeId: '5', confirmed: true, prompted: true });
  expect(completeStep).toHaveBeenCalledTimes(stepsCompleted);
});

test('"Nope" is also recorded', async () => {
  expect(await press('Nope')).toBe('closed');
  expect(answer).toHaveBeenCalledWith({ recipeId: '5', confirmed: false, prompted: true });
});

test('without a connection, "Nope" closes the question, and "Yes" can be pressed again', async () => {
  answer.mockRejectedValueOnce(OFFLINE);
  expect(await press('Nope')).toBe('closed');
  expect(toldOfNetwork).not.toHaveBeenCalled();
  answer.mockRejectedValueOnce(OFFLINE);
  expect(await press("Yes, let's update the pantry")).toBe('prompt');
  expect(toldOfNetwork).toHaveBeenCalledTimes(1);
});
