import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../testing';
import { ShelfForm } from './ShelfForm';

test('a double tap saves a new collection only once', async () => {
  const save = jest.fn(async () => true);
  await renderSheet(
    <ShelfForm
      called="collection"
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
