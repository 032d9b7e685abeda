import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderSheet } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { ADD_CATEGORY_MUTATION, EDIT_CATEGORY_MUTATION } from '../catalog/pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from '../catalog/purchasesCatalog';
import { CategoryPurchasesOptionsModal } from './CategoryPurchasesOptionsModal';
import { CreateCategoryContainer } from './CreateCategoryContainer';

const add = answerTo(ADD_CATEGORY_MUTATION, { addCategory: { success: true } });
const edit = answerTo(EDIT_CATEGORY_MUTATION, { editCategory: { success: true } });
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

beforeEach(() => jest.clearAllMocks());

async function openForm(props: ComponentProps<typeof CreateCategoryContainer> = {}) {
  const store = await renderSheet(<CreateCategoryContainer {...props} />);
  return () => store.getState().modal.optionsModal.modalVisible;
}

const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(field), text);
const press = async (name: string) => {
  await fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
};

const EMPTY = 'CATEGORY NAME CANNOT BE EMPTY';
const NO_PLACE = 'POSITION MUST BE GREATER THAN 0';

test.each([
  [' ', '0', [EMPTY, NO_PLACE]],
  ['Cellar', '01', [NO_PLACE]],
  ['Cellar', '1.5', [NO_PLACE]],
  [' ', '', [EMPTY]],
])('the name "%s" at "%s" is not sent', async (name, position, messages) => {
  await openForm();
  await type('CATEGORY NAME', name);
  await type('POSITION', position);
  await press('Save New Category');
  const shown = [EMPTY, NO_PLACE].filter(message => screen.queryByText(message));
  expect(shown).toEqual(messages);
  expect(add).not.toHaveBeenCalled();
});

test.each([
  [' 4 ', 3],
  ['', 0],
])('the place "%s" is sent as %i', async (typed, position) => {
  const isOpen = await openForm();
  await type('CATEGORY NAME', 'garage FRIDGE');
  await type('POSITION', typed);
  await press('Save New Category');
  const variables = { name: 'Garage Fridge', position, isActive: true };
  expect(add.mock.calls).toMatchObject([[variables]]);
  expect(isOpen()).toBe(false);
});

test('a refused category stays in the form, with the reason', async () => {
  const message = 'There is a category "Cellar" already';
  add.mockResolvedValueOnce({ addCategory: { success: false, message } });
  const isOpen = await openForm();
  await type('CATEGORY NAME', 'Cellar');
  await press('Save New Category');
  expect(toast).toHaveBeenCalledWith(message);
  expect(isOpen()).toBe(true);
  expect(screen.getByDisplayValue('Cellar')).toBeTruthy();
});

const readyToEat = { id: '5', name: 'Ready to Eat', isActive: true, isDefault: true, position: 2 };

test('closing the form saves its changes, and a hidden category has no position', async () => {
  const onEdit = jest.fn();
  const isOpen = await openForm({ category: readyToEat, onEdit });
  expect(screen.queryByText('Delete Category')).toBeNull();
  await fireEvent(screen.getByLabelText('Show in pantry'), 'valueChange', false);
  await press('Back');
  const changed = { position: null, isActive: false };
  expect(edit.mock.calls).toMatchObject([[{ categoryId: '5', ...changed }]]);
  expect(onEdit).toHaveBeenCalledWith({ name: 'Ready to Eat', ...changed });
  expect(isOpen()).toBe(false);
});

test('closing an unchanged form sends nothing', async () => {
  const isOpen = await openForm({ category: readyToEat });
  await press('Back');
  expect(edit).not.toHaveBeenCalled();
  expect(isOpen()).toBe(false);
});

test('the menu of a category that a housemate renames edits it under its new name', async () => {
  const cellar = { id: '5', name: 'Cellar', isActive: true, isDefault: false, position: 1 };
  answerTo(PANTRY_OVERVIEW.query, {
    householdPantryCategories: { edges: [{ node: { ...cellar, name: 'Basement' } }] },
  });
  await renderSheet(<CategoryPurchasesOptionsModal category={{ node: cellar }} />);
  await fireEvent.press(await screen.findByText('Edit Basement'));
  expect(await screen.findByDisplayValue('Basement')).toBeTruthy();
});
