import { fireEvent, render, screen } from '@testing-library/react-native';
import { SearchHeaderPure } from './SearchHeader';

test('the typed text is completed by the suggestion while the field has the focus', async () => {
  await render(<SearchHeaderPure placeholder="Search" suggestion="milk chocolate" value="Milk" />);
  const field = screen.getByLabelText('Search');
  const hint = () => screen.queryByText('Milk chocolate', { includeHiddenElements: true });
  expect(hint()).toBeNull();
  await fireEvent(field, 'focus');
  expect(hint()).not.toBeNull();
  await fireEvent(field, 'blur');
  expect(hint()).toBeNull();
});

test('the ref of the field is passed on only once', async () => {
  const getRef = jest.fn();
  const { rerender, unmount } = await render(
    <SearchHeaderPure getRef={holder => getRef(holder)} />,
  );
  await rerender(<SearchHeaderPure getRef={holder => getRef(holder)} value="milk" />);
  expect(getRef).toHaveBeenCalledTimes(1);
  await unmount();
  expect(getRef).toHaveBeenLastCalledWith({ _root: null });
});
