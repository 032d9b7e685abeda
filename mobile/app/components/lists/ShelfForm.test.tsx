import { act, fireEvent, screen } from '@testing-library/react-native';
import * as alerts from '../../platform/controls/alert';
import { renderSheet } from '../testing';
import { ShelfForm } from './ShelfForm';

test('a double tap saves a new collection only once', async () => {
  const save = jest.fn(async () => true);
  await renderSheet(
    <ShelfForm
      called="collection"
      checkName={() => undefined}
      placeholder="Soups"
      remove={save}
      save={save}
      shownIn="your recipes"
    />,
  );
  await fireEvent.changeText(screen.getByPlaceholderText('Soups'), 'Winter');
  const press = screen.getByRole('button', { name: 'Save New Collection' }).props.onClick;
  // The second tap comes before the form renders again.
  await act(async () => {
    press();
    press();
  });
  expect(save).toHaveBeenCalledTimes(1);
});

test('a new name that could not be saved stays in the form, unless the user leaves without it', async () => {
  const alert = jest
    .spyOn(alerts, 'alert')
    .mockResolvedValueOnce('Stay')
    .mockResolvedValue('Leave');
  const save = jest.fn(async () => false);
  const soups = { id: '7', name: 'Soups', isActive: true, isDefault: false, position: 0 };
  await renderSheet(
    <ShelfForm
      called="collection"
      checkName={() => undefined}
      placeholder="Soups"
      remove={save}
      save={save}
      shelf={soups}
      shownIn="your recipes"
    />,
  );
  await fireEvent.changeText(screen.getByPlaceholderText('Soups'), 'Winter');
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(screen.getByPlaceholderText('Soups').props.value).toBe('Winter');
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(alert).toHaveBeenCalledTimes(2);
  expect(screen.queryByPlaceholderText('Soups')).toBeNull();
});
