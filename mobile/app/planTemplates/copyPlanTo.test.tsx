import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, SheetHost } from '../components/testing';
import { answerTo } from '../core/data/testing';
import { NavigationService } from '../core/navigation/navigationService';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { COPY_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { AVAILABLE_PLANS_QUERY, NEXT_PLAN_QUERY } from '../plans/catalog/plansCatalog';
import { planWith } from '../plans/testing';
import { copyPlanTo } from './copyPlanTo';

test.each([
  ['is shown to those who wait for it', 'template', [['PlanContainer', undefined]], []],
  [
    'doesn’t interrupt those who have opened another screen',
    'pantry',
    [],
    [['All items were copied to your next plan']],
  ],
])('a plan that was filled %s', async (_, screenAtTheEnd, opened, toasts) => {
  const next = planWith({ id: '10', currentState: 'NEXT' });
  answerTo(AVAILABLE_PLANS_QUERY, { availablePlans: { edges: [{ node: next }] } });
  answerTo(COPY_PLAN_MUTATION, { copyPlanToPlan: { success: true } });
  const told = jest.spyOn(ToastService, 'showToast').mockReset();
  const open = jest.spyOn(NavigationService, 'navigate').mockReset();
  let openScreen = 'template';
  answerTo(NEXT_PLAN_QUERY).mockImplementation(async () => {
    openScreen = screenAtTheEnd;
    return { nextPlan: next };
  });
  const getRootState = () => ({ routes: [{ key: openScreen, name: openScreen }] });
  NavigationService.setNavigator({ getRootState } as never);

  await renderWithStore(<SheetHost />);
  await act(async () => copyPlanTo(planWith({ id: '30', isTemplatePlan: true })));
  await act(settled);
  await fireEvent.press(screen.getByText('Next Plan'));
  await act(settled);
  expect(open.mock.calls).toEqual(opened.map(([name]) => [name]));
  expect(told.mock.calls).toEqual(toasts);
});
