import { render, screen, userEvent } from '@testing-library/react-native';
import { RecipeSearchEmptyState } from './RecipeSearchEmptyState';

const toggleCookNow = jest.fn();

const show = (cookNowFilter: boolean, submittedSearchQuery: string, filterCount: number) =>
  render(
    <RecipeSearchEmptyState
      {...{ cookNowFilter, submittedSearchQuery, filterCount, toggleCookNow }}
    />,
  );

test.each([
  [false, 'kale', 0, `There aren't any recipes matching "kale"`],
  [false, 'kale', 2, `There aren't any recipes matching "kale" with the applied filters`],
  [false, '', 2, "There aren't any recipes matching the applied filters."],
  [true, 'kale', 0, `There aren't any recipes you can Cook Now matching "kale"`],
  [true, '', 2, "There aren't any recipes you can Cook Now with the applied filters"],
])('cook now %p, "%s", %i filters', async (cookNow, search, filterCount, text) => {
  await show(cookNow, search, filterCount);
  expect(screen.getByText(text)).toBeTruthy();
  if (!cookNow) return expect(screen.queryByRole('button')).toBeNull();
  await userEvent.press(screen.getByText('SEARCH ALL RECIPES'));
  expect(toggleCookNow).toHaveBeenCalled();
});

test('with an empty pantry, the message leads to the pantry', async () => {
  await show(true, '', 0);
  expect(screen.getByText('GO TO MY PANTRY')).toBeTruthy();
});
