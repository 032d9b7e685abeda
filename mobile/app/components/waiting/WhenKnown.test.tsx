import { CombinedGraphQLErrors } from '@apollo/client';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { client } from '../../core/data/client';
import { graphql } from '../../core/data/graphql';
import { usePages } from '../../core/data/read';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { delay } from '../../core/utils/delay';
import { pass, renderWithStore } from '../testing';
import { WhenKnown } from './WhenKnown';

const RECEIPTS_QUERY = graphql(`
  query receipts($first: Int, $endCursor: String) {
    invoiceList(first: $first, after: $endCursor) {
      edges { node { id storeName } }
      pageInfo { endCursor hasNextPage }
    }
  }
`);

const page = (names: string[], endCursor: string | null) => ({
  invoiceList: {
    edges: names.map(storeName => ({ node: { id: storeName, storeName } })),
    pageInfo: { endCursor, hasNextPage: !!endCursor },
  },
});

const errors = [{ message: 'You left this household', extensions: { code: 'BAD_REQUEST' } }];
const refusal = new CombinedGraphQLErrors({ errors });

let receipts: ReturnType<typeof usePages<object, object>>;

function Receipts() {
  const pages = usePages(RECEIPTS_QUERY, { first: 2 });
  receipts = pages as never;
  return (
    <WhenKnown query={pages}>
      {({ edges }) => <Text>{edges.map(({ node }) => node.storeName).join(' ')}</Text>}
    </WhenKnown>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(async () => {
  jest.useRealTimers();
  await client.clearStore();
});

test('data that couldn’t be read are read again when the connection is back, and later failures don’t hide them', async () => {
  const asked = answerTo(RECEIPTS_QUERY, page(['Corner', 'Market'], null));
  asked.mockRejectedValue(OFFLINE);
  await renderWithStore(<Receipts />);
  await pass(100);
  screen.getByText('Try again');
  asked.mockImplementation(async () => {
    await delay(1000);
    throw OFFLINE;
  });
  for (let second = 0; second < 12; second += 1) {
    await pass(1000);
    screen.getByText('Try again');
  }

  asked.mockResolvedValue(page(['Corner', 'Market'], null));
  await pass(4000);
  screen.getByText('Corner Market');

  asked.mockRejectedValue(OFFLINE);
  await act(async () => receipts.refetch().catch(() => {}));
  screen.getByText('Corner Market');
});

test('a refused request tells the reason, and is only repeated by the user', async () => {
  const asked = answerTo(RECEIPTS_QUERY);
  asked.mockRejectedValue(refusal);
  await renderWithStore(<Receipts />);
  await pass(60_000);
  expect(asked).toHaveBeenCalledTimes(1);
  screen.getByText('You left this household');
  asked.mockResolvedValue(page(['Corner'], null));
  await fireEvent.press(screen.getByText('Try again'));
  await pass(100);
  screen.getByText('Corner');
});

test('each further page of a list is requested once, and again after a failure', async () => {
  const asked = answerTo(RECEIPTS_QUERY, page(['Corner', 'Market'], 'two'));
  await renderWithStore(<Receipts />);
  await pass(100);
  asked.mockClear();
  asked.mockRejectedValueOnce(OFFLINE).mockResolvedValue(page(['Mill'], null));
  await act(async () => {
    receipts.readMore();
    receipts.readMore();
  });
  await act(async () => void receipts.readMore());
  await pass(5000);
  screen.getByText('Corner Market Mill');
  await act(async () => void receipts.readMore());
  await pass(5000);
  expect(asked.mock.calls).toEqual([
    [{ first: 2, endCursor: 'two' }],
    [{ first: 2, endCursor: 'two' }],
  ]);
});

test('what was deleted is said, and not offered for another try', async () => {
  const notFound = { message: 'Plan not found', extensions: { code: 'NOT_FOUND' } };
  const query = {
    error: new CombinedGraphQLErrors({ errors: [notFound] }),
    refetch: () => {},
  };
  await renderWithStore(<WhenKnown query={query}>{() => null}</WhenKnown>);
  screen.getByText('Plan not found');
  expect(screen.queryByText('Try again')).toBeNull();
});
