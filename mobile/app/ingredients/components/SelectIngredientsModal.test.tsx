import { renderSheet } from '../../components/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import { SelectIngredientsModal } from './SelectIngredientsModal';

test('for a deleted recipe, the sheet says so and closes', async () => {
  knowRosa();
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const store = await renderSheet(<SelectIngredientsModal recipeQuery={{ data: null }} />);
  await settled();
  expect(told.mock.calls).toEqual([['This recipe is no longer there.']]);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
});
