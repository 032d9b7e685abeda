import { screen } from '@testing-library/react-native';
import { act } from 'react';
import { renderWithStore } from '../../components/testing';
import { updatedShoppingCarts } from '../../core/actions/cartActions';
import { updatedHouseholdCoreIngredients } from '../../core/actions/pantryActions';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { getCardStates } from '../../recipeSearch/cardStates';
import type { RecipeCard } from '../catalog/recipeFields';
import { DynamicRecipeColumnItem } from './DynamicRecipeColumnItem';

const soup = {
  id: '1',
  coreIngredientIdList: ['leek', 'potato', 'salt'],
  ingredientCount: 3,
  title: 'Leek Soup',
} as unknown as RecipeCard;

const hold = (...ids: string[]) =>
  updatedHouseholdCoreIngredients({
    householdPurchasesForAllCoreIngredients: {
      edges: ids.map(id => ({ node: { ingredient: { id } } })),
    },
  } as never);

test('a card shows how much of the recipe is in the pantry, and updates when that changes', async () => {
  const store = await renderWithStore(<DynamicRecipeColumnItem item={{ node: soup }} />);
  expect(screen.queryByText('0 / 3')).toBeNull();
  await act(() => store.dispatch(hold()));
  expect(screen.getByText('0 / 3')).toBeTruthy();
  await act(() => store.dispatch(hold('leek', 'salt', 'rice')));
  expect(screen.getByText('2 / 3')).toBeTruthy();
  await act(() => store.dispatch(hold('leek', 'salt', 'potato')));
  expect(screen.getByLabelText('All ingredients at home')).toBeTruthy();
});

test('an ingredient that the recipe lists twice is once in the cart', async () => {
  knowRosa({ household: { ...rosasHousehold, preferredStore: { id: '2' } } });
  const recipe = { ...soup, coreIngredientIdList: ['leek', 'salt', 'salt'] };
  const store = await renderWithStore(<DynamicRecipeColumnItem item={{ node: recipe }} />);
  const cart = { node: { store: { id: '2' }, coreIngredientIdList: ['salt', 'milk'] } };
  await act(() => store.dispatch(hold('leek')));
  await act(() => store.dispatch(updatedShoppingCarts({ shoppingCarts: [cart] })));
  expect(screen.getByLabelText('1 in your cart')).toBeTruthy();
  expect(screen.getByLabelText('All ingredients at home')).toBeTruthy();
});

const draft = { published: false, publishedBy: { id: '7' }, ingredientCount: 3 };

test.each([
  ['Importing...', { ...draft, loading: true }],
  ['Ready for review!', { ...draft, importType: 'PHOTO' }],
  [
    "Sorry, the recipe couldn't be imported",
    { ...draft, ingredientCount: 0, sourceUrl: 'https://a' },
  ],
  ['Pending Edit', draft],
  ['0 / 3', { ...draft, published: true }],
])('%s', async (text, state) => {
  const recipe = { ...soup, ...state };
  const store = await renderWithStore(
    <DynamicRecipeColumnItem {...getCardStates(recipe)} item={{ node: recipe }} />,
  );
  await act(() => store.dispatch(hold()));
  expect(screen.getByText(text)).toBeTruthy();
});
