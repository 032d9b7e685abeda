import { act, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { PURCHASE_QUERY_WITH_FILTER } from './purchasesCatalog';
import { usePurchaseHistory } from './usePurchases';

/** Each page contains two purchases, and starts with the last one of the page before. */
const asked = answerTo(PURCHASE_QUERY_WITH_FILTER);
asked.mockImplementation(async ({ endCursor }) => {
  const start = Number(endCursor ?? 1);
  const next = String(start + 1);
  return {
    householdPurchases: {
      edges: [{ node: { id: String(start) } }, { node: { id: next } }],
      pageInfo: { endCursor: next, hasNextPage: true },
    },
  };
});

let shown: ReturnType<typeof usePurchaseHistory>;
const states: string[] = [];

let search: (term: string) => void;

function History() {
  const [searchTerm, setSearchTerm] = useState('');
  search = setSearchTerm;
  shown = usePurchaseHistory(searchTerm);
  const ids = shown.data?.edges.map(({ node }) => node.id).join('') ?? '';
  states.push(shown.loading ? 'loading' : ids);
  return null;
}

/** Until the list shows these purchases. */
const shows = (ids: string) => waitFor(() => expect(states.at(-1)).toBe(ids));

test('further pages are added to the list, and only a new search shows the loading indicator', async () => {
  await renderWithStore(<History />);
  await shows('12');
  await act(() => shown.readMore());
  await shows('123');
  await act(() => shown.refetch());
  await shows('12');
  await act(async () => search('milk'));
  await waitFor(() => expect(asked).toHaveBeenCalledTimes(4));
  await shows('12');
  expect(states.filter((state, place) => state !== states[place - 1])).toEqual([
    'loading',
    '12',
    '123',
    '12',
    'loading',
    '12',
  ]);
  expect(asked.mock.calls).toMatchObject([
    [{ historyFilter: true, first: 30 }],
    [{ endCursor: '2' }],
    [{}],
    [{ searchTerm: 'milk' }],
  ]);
});
