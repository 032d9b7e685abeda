import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { COPY_PLAN_MUTATION, START_NEXT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { planItem, planWith } from '../../plans/testing';
import { SHOPPING_LIST_BY_PLAN_ID_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import { StartPlanModal } from './StartPlanModal';

test('the sheet stays open until the plan has started', async () => {
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  answerTo(PLAN_QUERY);
  answerTo(NEXT_PLAN_QUERY);
  const start = answerTo(START_NEXT_PLAN_MUTATION, { startNextPlan: { success: true } });
  start.mockRejectedValueOnce(OFFLINE);
  await renderSheet(<StartPlanModal plan={planWith({})} startNext />);
  const press = async () => {
    await fireEvent.press(screen.getByText('No, just start my Next Plan'));
    await act(settled);
  };
  await press();
  await press();
  expect(start).toHaveBeenCalledTimes(2);
  expect(screen.queryByText('No, just start my Next Plan')).toBeNull();
});

test('a copy into a plan that a housemate has ended is refused with the reason', async () => {
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const message = 'This plan has ended. Copy it into the current one.';
  answerTo(COPY_PLAN_MUTATION, { copyPlanToPlan: { success: false, message } });
  await renderSheet(<StartPlanModal copyingToPlanId="7" plan={planWith({})} />);
  await fireEvent.press(screen.getByText('Start Empty Next Plan'));
  await act(settled);
  expect(told).toHaveBeenCalledWith(message);
  expect(screen.getByText('Start Empty Next Plan')).toBeTruthy();
});

test('nobody has to wait for the list of food, and what arrives late starts nothing', async () => {
  const { promise: list, resolve: arrive } = Promise.withResolvers<object>();
  answerTo(SHOPPING_LIST_BY_PLAN_ID_QUERY).mockReturnValue(list);
  const start = answerTo(START_NEXT_PLAN_MUTATION, { startNextPlan: { success: true } });
  await renderSheet(<StartPlanModal plan={planWith({}, planItem({}))} startNext />);
  await fireEvent.press(screen.getByText('Yes, sync it to my Shopping List'));
  await fireEvent.press(screen.getByText('PREPARING PLAN'));
  expect(screen.queryByText('PREPARING PLAN')).toBeNull();
  arrive({});
  await act(settled);
  expect(start).not.toHaveBeenCalled();
});
