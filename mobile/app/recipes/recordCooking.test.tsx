import { unsentChanges } from '../core/changes/unsentChanges';
import { client } from '../core/graphql/client';
import { settled, startFlow } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { COOKING } from './cookings';
import { recordCooking } from './recordCooking';

const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

test('without a connection, the cooking is kept, and the question about the pantry comes', async () => {
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockRejectedValue(new Error('Network request failed'));
  const store = startFlow(function* idle() {});
  recordCooking({ id: '3', coreIngredientIdList: ['1'] });
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
  await settled();
  expect(mutate.mock.calls[0][0].variables).toMatchObject({ recipeId: '3', confirmed: true });
  expect(unsentChanges(COOKING)).toMatchObject([{ recipeId: '3' }]);
  expect(networkToast).not.toHaveBeenCalled();
});
