import { fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  SET_PURCHASE_CATEGORIES_MUTATION,
} from '../catalog/pantryCategoriesCatalog';
import { UPDATE_PURCHASE_FROZEN_STATUS_MUTATION } from '../catalog/purchaseChangesCatalog';
import { categoriesAnswer, category, knownPurchase } from '../testing';
import { SelectPurchaseCategoriesModal } from './SelectPurchaseCategoriesModal';

const file = answerTo(SET_PURCHASE_CATEGORIES_MUTATION);
const freeze = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const refusal = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

const answer = (success: boolean) =>
  file.mockResolvedValueOnce({ setPurchaseCategories: { success } });

const press = (text: string) => fireEvent.press(screen.getByText(text));
const leave = async () => {
  await press('Done');
  await settled();
};

beforeEach(() => {
  jest.clearAllMocks();
  client.writeQuery({
    query: HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
    data: categoriesAnswer(
      category('1', 'Fridge'),
      category('2', 'Snacks'),
      category('3', 'All'),
      category('4', 'Cellar', { isActive: false }),
      category('5', 'Frozen', { isDefault: true }),
    ),
  });
});

const many = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: `${index + 1}`, product: {} }));

test('a purchase stays in categories that aren’t offered', async () => {
  answer(true);
  const saveCategories = jest.fn();
  const store = await renderSheet(
    <SelectPurchaseCategoriesModal
      currentCategories={[category('4', 'Cellar'), category('1', 'Fridge')]}
      purchase={knownPurchase('7')}
      saveCategories={saveCategories}
    />,
  );
  expect(screen.queryByText('Cellar')).toBeNull();
  await press('Fridge');
  await press('Snacks');
  await leave();
  expect(file).toHaveBeenCalledWith({
    purchaseId: '7',
    categoryIds: ['2', '4'],
    shownCategoryIds: ['4', '1'],
  });
  expect(saveCategories.mock.calls[0][0]).toMatchObject([
    { node: { id: '2' } },
    { node: { id: '4' } },
  ]);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
});

test('a purchase whose categories couldn’t be saved shows the former ones again', async () => {
  answer(false);
  const saveCategories = jest.fn();
  const currentCategories = [category('1', 'Fridge')];
  await renderSheet(
    <SelectPurchaseCategoriesModal
      currentCategories={currentCategories}
      purchase={knownPurchase('7')}
      saveCategories={saveCategories}
    />,
  );
  await press('Snacks');
  await leave();
  expect(saveCategories.mock.lastCall).toEqual([currentCategories]);
});

test.each([
  ['saved', true, [['3 products added to Fridge, Snacks']], 0],
  ['refused', false, [], 1],
])('many purchases, %s', async (_, success, toasts, refusals) => {
  answer(success);
  await renderSheet(<SelectPurchaseCategoriesModal manyPurchases={many(3)} />);
  await press('Fridge');
  await press('Snacks');
  await leave();
  expect(file).toHaveBeenCalledWith({
    purchaseList: ['1', '2', '3'],
    categoryIds: ['1', '2'],
  });
  expect(toast.mock.calls).toEqual(toasts);
  expect(refusal).toHaveBeenCalledTimes(refusals);
});

test('nothing is sent for several purchases without a category', async () => {
  await renderSheet(<SelectPurchaseCategoriesModal manyPurchases={many(2)} />);
  await press('Fridge');
  await press('Fridge');
  await leave();
  expect(file).not.toHaveBeenCalled();
});

test('what is put into "Frozen" is frozen, and what is taken out of it thaws', async () => {
  await renderSheet(<SelectPurchaseCategoriesModal purchase={knownPurchase('7')} />);
  await press('Frozen');
  await leave();
  const frozen = knownPurchase('8', { frozen: true });
  await renderSheet(<SelectPurchaseCategoriesModal purchase={frozen} />);
  expect(screen.getByRole('checkbox', { name: /Frozen/ })).toBeChecked();
  await press('Frozen');
  await leave();
  knownPurchase('9');
  await renderSheet(<SelectPurchaseCategoriesModal manyPurchases={[{ id: '8' }, { id: '9' }]} />);
  await press('Frozen');
  await leave();
  expect(freeze.mock.calls).toMatchObject([
    [{ purchaseId: '7', frozen: true }],
    [{ purchaseId: '8', frozen: false }],
    [{ purchaseId: '8', frozen: true }],
    [{ purchaseId: '9', frozen: true }],
  ]);
  expect(file).not.toHaveBeenCalled();
  expect(toast.mock.calls).toEqual([['2 products added to Frozen']]);
});
