import { client } from '../core/graphql/client';
import { startFlow } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { recordCooking } from './recordCooking';

const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

test('the question about the pantry comes even if the cooking couldn’t be recorded', async () => {
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockRejectedValue(new Error('Network request failed'));
  const store = startFlow(function* idle() {});
  await recordCooking({ id: '3', coreIngredientIdList: ['1'] });
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
  expect(mutate.mock.calls[0][0].variables).toMatchObject({ recipeId: '3', confirmed: true });
  expect(networkToast).toHaveBeenCalledTimes(1);
});
