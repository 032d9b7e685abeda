import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { renderWithStore } from '../../components/testing';
import { invalidateAnswers } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { UPDATE_PURCHASES } from '../catalog/purchaseChangesCatalog';
import { HOUSEHOLD_PURCHASE_QUERY } from '../catalog/purchasesCatalog';
import { knownPurchase } from '../testing';
import { PromptUpdatePantry } from './PromptUpdatePantry';
import { PromptUpdatePantryRecipe } from './PromptUpdatePantryRecipe';
import { UpdateExpirationDatesModal } from './UpdateExpirationDatesModal';

const update = answerTo(UPDATE_PURCHASES);

const PAST = '2024-03-01T00:00:00Z';
const FUTURE = '2999-03-01T00:00:00Z';
const expired = { expirationWarning: PAST, expirationDate: PAST };

const open = async (purchases: ReturnType<typeof knownPurchase>[]) => {
  knowRosa();
  const store = await renderWithStore(<PromptUpdatePantry purchases={purchases} />);
  return () =>
    store.getState().modal.additionalModals.map(({ content }) => content as ReactElement);
};

test('purchases are listed by how fresh they are', async () => {
  await open([
    knownPurchase('1', expired),
    knownPurchase('2', { ...expired, frozen: true }),
    knownPurchase('3', { expirationWarning: PAST, expirationDate: FUTURE }),
    knownPurchase('4'),
  ]);
  const counts = ['Expired', 'Warning', 'Good'].map(title => {
    const header = screen.getByText(title).parent;
    return header && within(header).getByText(/^\d$/).props.children;
  });
  expect(counts).toEqual([1, 1, 2]);
});

test('"REMOVE ALL" needs a confirmation, and removes the remaining purchases of the list', async () => {
  const openAbove = await open([
    knownPurchase('1', expired),
    knownPurchase('2', expired),
    knownPurchase('3', { ...expired, status: 'CONSUMED' }),
    knownPurchase('4', expired),
  ]);
  // The user has put it into the freezer since.
  await act(async () => void knownPurchase('4', { ...expired, frozen: true }));
  const question = () => openAbove().at(-1)?.props as Record<string, unknown>;
  await waitFor(async () => {
    await fireEvent.press(screen.getByText('REMOVE ALL'));
    expect(question()).toMatchObject({ purchasesCount: 2, category: 'expired' });
  });
  await act(async () => {
    (question().onContinue as () => void)();
    await settled();
  });
  expect(update).toHaveBeenCalledWith(
    expect.objectContaining({ purchaseList: ['1', '2'], status: 'Consumed' }),
  );
});

test.each([
  [1, []],
  [2, [UpdateExpirationDatesModal]],
])('%d expired left when done', async (count, reminders) => {
  const openAbove = await open(['1', '2'].slice(0, count).map(id => knownPurchase(id, expired)));
  await fireEvent.press(screen.getByText('Done updating my pantry'));
  expect(openAbove().map(({ type }) => type)).toEqual(reminders);
});

test('what was bought since the recipe was cooked last is listed, too', async () => {
  const stock = (...ids: string[]) => ({
    householdPurchases: { edges: ids.map(id => ({ node: knownPurchase(id) })) },
  });
  answerTo(HOUSEHOLD_PURCHASE_QUERY, stock('1'));
  const recipe = { id: '8', title: 'Waffles', coreIngredientIdList: ['2'] };
  await renderWithStore(<PromptUpdatePantryRecipe recipe={recipe} />);
  expect(await screen.findAllByText('REMOVE')).toHaveLength(1);
  answerTo(HOUSEHOLD_PURCHASE_QUERY, stock('2', '1'));
  await act(async () => invalidateAnswers());
  await waitFor(() => expect(screen.getAllByText('REMOVE')).toHaveLength(2));
});

test('a recipe whose purchases could not be read is not said to have none', async () => {
  const read = answerTo(HOUSEHOLD_PURCHASE_QUERY);
  read.mockRejectedValue(OFFLINE);
  const recipe = { id: '9', title: 'Pancakes', coreIngredientIdList: ['1'] };
  await renderWithStore(<PromptUpdatePantryRecipe recipe={recipe} />);
  const tryAgain = await screen.findByText('Try again');
  read.mockResolvedValue({});
  await fireEvent.press(tryAgain);
  await screen.findByText('No more items from this recipe to remove');
});
