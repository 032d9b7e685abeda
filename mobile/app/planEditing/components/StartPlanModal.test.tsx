import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/common/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { START_NEXT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { planWith } from '../../plans/testing';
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
