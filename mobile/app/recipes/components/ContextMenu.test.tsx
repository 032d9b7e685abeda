import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { pass, renderWithStore } from '../../components/testing';
import type { RecipeCard } from '../catalog/recipeFields';
import { getContextMenuRef, type HeldRecipeCard } from '../contextMenu';
import { RecipeContextMenuAction } from '../contextMenuActions';
import { ContextMenu } from './ContextMenu';

const soup = { id: '1', coreIngredientIdList: [], title: 'Leek Soup' } as unknown as RecipeCard;

const card: HeldRecipeCard = {
  fingerX: 20,
  fingerY: 400,
  itemWidth: 182.5,
  pageX: 5,
  pageY: 300,
  recipe: soup,
  recipePosition: 3,
  showOnlyDeleteButton: false,
};

/**
 * A finger in the middle of the button that saves the recipe, and one on the button for the
 * shopping list.
 */
const COLLECTION = { absoluteX: 40, absoluteY: 320, translationX: 20, translationY: -80 };
const LIST = { absoluteX: 115, absoluteY: 315, translationX: 95, translationY: -85 };
const NOWHERE = { absoluteX: 200, absoluteY: 600, translationX: 180, translationY: 200 };

const menu = () => {
  const mounted = getContextMenuRef();
  if (!mounted) throw new Error('The menu is not mounted');
  return mounted;
};

async function hold(changes: Partial<HeldRecipeCard> = {}) {
  await act(async () => menu().show({ ...card, ...changes }));
  await pass(300);
}

const actions = () => screen.getAllByRole('menuitem').map(({ props }) => props.accessibilityLabel);

let chosen: jest.SpyInstance[];

beforeEach(async () => {
  jest.useFakeTimers();
  chosen = Object.values(RecipeContextMenuAction).map(action =>
    jest.spyOn(action, 'func').mockReset(),
  );
  await renderWithStore(<ContextMenu />);
});

const calls = () => chosen.map(({ mock }) => mock.calls.length);

test.each([
  ['over a button', [COLLECTION, LIST], [0, 1, 0, 0]],
  ['back over another one', [LIST, COLLECTION], [1, 0, 0, 0]],
  ['far from all of them', [LIST, NOWHERE], [0, 0, 0, 0]],
  ['where it was', [], [0, 0, 0, 0]],
])('a finger that lifts %s', async (_, way, expected) => {
  await hold();
  for (const point of way) await act(async () => menu().onHighlightButton(point));
  await act(async () => menu().hide());
  await pass(200);
  expect(calls()).toEqual(expected);
  expect(menu().getVisible()).toBe(false);
});

test('the possible actions depend on the screen and the state of the recipe', async () => {
  await hold();
  expect(actions()).toEqual(['Save To Collection', 'Add To Shopping List', 'Add To Meal Plan']);
  await hold({ recipeCollectionId: '7' });
  expect(actions()).toContain('Remove From Collection');
  await hold({ showOnlyDeleteButton: true });
  expect(actions()).toEqual(['Remove From Collection']);
});

test('when it wasn’t opened by a long press, the menu waits for a tap', async () => {
  await hold({ isPinned: true });
  await act(async () => fireEvent.press(screen.getByLabelText('Add To Shopping List')));
  await act(async () => fireEvent.press(screen.getByLabelText('Save To Collection')));
  await pass(200);
  expect(calls()).toEqual([0, 1, 0, 0]);
});
