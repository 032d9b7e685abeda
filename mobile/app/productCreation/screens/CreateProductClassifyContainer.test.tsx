import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import * as pickers from '../../components/pickers/openPickers';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import * as platformAlert from '../../platform/controls/alert';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../../products/catalog/ingredientsCatalog';
import {
  ALL_PRODUCT_CATEGORIES_QUERY,
  PRODUCT_QUERY,
} from '../../products/catalog/productsCatalog';
import { EDIT_PRODUCT_DETAILS_MUTATION } from '../catalog/productEditingCatalog';
import { pickIngredient } from '../classificationPickers';
import CreateProductClassifyContainer from './CreateProductClassifyContainer';

type Props = ComponentProps<typeof CreateProductClassifyContainer>;

jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);
const openPicker = jest.spyOn(pickers, 'openPicker').mockImplementation();

const category = (id: string, name: string, parent?: string, canExpire = true) => ({
  id,
  name,
  canExpire,
  parent: parent ? { id: parent, name: parent, canExpire: true } : null,
});

const categories = [
  category('1', 'Fresh'),
  category('2', 'Frozen'),
  category('3', 'Fish', 'Fresh'),
  category('4', 'Fish', 'Frozen'),
  category('5', 'Household'),
  category('6', 'Soap', 'Household', false),
];

const bass = {
  id: '8',
  productName: 'Sea Bass',
  coreIngredient: null,
  category: { name: 'Fish', parent: { name: 'Fresh' } },
};

async function choose(field: string, value: string) {
  await fireEvent.press(screen.getByText(field));
  const { options = [], onValueChange } = openPicker.mock.lastCall?.[0] ?? {};
  const option = options.find(({ label }) => label === value);
  await act(async () => option && onValueChange?.(option.value, option));
}

async function open(product: object) {
  const props = {
    route: { params: { node: { product: { id: '8' } } } },
    navigation: { goBack: jest.fn() },
  };
  answerTo(PRODUCT_QUERY, { product });
  answerTo(ALL_PRODUCT_CATEGORIES_QUERY, {
    allProductCategories: { edges: categories.map(node => ({ node })) },
  });
  const edit = answerTo(EDIT_PRODUCT_DETAILS_MUTATION, { editProductDetails: { success: true } });
  await renderWithStore(<CreateProductClassifyContainer {...(props as unknown as Props)} />);
  await screen.findByText('Fresh');
  return { edit, goBack: props.navigation.goBack };
}

test('the subcategory of the chosen category is sent, even if another category has one with the same name', async () => {
  const { edit, goBack } = await open(bass);
  await choose('CATEGORY', 'Frozen');
  await fireEvent.press(screen.getByLabelText('Next'));
  expect(edit).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('INGREDIENT MATCH'));
  expect(openPicker).toHaveBeenCalledTimes(1);

  await choose('SUBCATEGORY', 'Fish');
  await fireEvent.press(screen.getByLabelText('Next'));
  await waitFor(() => expect(goBack).toHaveBeenCalled());
  expect(edit).toHaveBeenCalledWith({
    productId: '8',
    productName: 'Sea Bass',
    categoryId: '4',
    coreIngredientId: null,
  });
});

test('who has taken soap for a fish can correct that', async () => {
  const { edit } = await open({ ...bass, coreIngredient: { name: 'sea bass' } });
  await choose('CATEGORY', 'Household');
  await choose('SUBCATEGORY', 'Soap');
  expect(screen.getByText('Non-food category')).toBeOnTheScreen();
  await fireEvent.press(screen.getByLabelText('Next'));
  const change = { categoryId: '6', coreIngredientId: null };
  await waitFor(() => expect(edit).toHaveBeenCalledWith(expect.objectContaining(change)));
});

test('who can’t find the subcategory can still go back', async () => {
  jest.spyOn(platformAlert, 'alert').mockResolvedValueOnce('Leave');
  const { edit, goBack } = await open(bass);
  await choose('CATEGORY', 'Household');
  await fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(goBack).toHaveBeenCalled());
  expect(edit).not.toHaveBeenCalled();
});

const ingredient = (id: string, name: string, shelf: string, isRecipeIngredient = true) => ({
  node: {
    id,
    name,
    isRecipeIngredient,
    defaultCategory: { name: shelf, parent: { name: 'Fresh' } },
  },
});

test('a product on the shelf for unknown food can be any ingredient', async () => {
  answerTo(QUERY_CORE_INGREDIENTS_WITH_CATEGORY, {
    allIngredients: {
      edges: [
        ingredient('1', 'trout', 'Fish'),
        ingredient('2', 'leeks', 'Vegetables'),
        // Only the shopping list offers this word.
        ingredient('3', 'seafood', 'Fish', false),
      ],
    },
  });
  const offered = async (shelf: string) => {
    pickIngredient(shelf, jest.fn(), <Text />);
    const options = await openPicker.mock.lastCall?.[0]?.resolveOptions?.();
    return options?.map(({ label }) => label);
  };
  expect(await offered('Fish')).toEqual(['Trout']);
  expect(await offered('Other Groceries')).toEqual(['Leeks', 'Trout']);
});
