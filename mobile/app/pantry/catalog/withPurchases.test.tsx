import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/graphql/client';
import { startFlow } from '../../core/store/testing';
import { listedPurchase } from '../testing';
import { type WithFilteredPurchases, withHouseholdPurchaseQueryWithFilter } from './withPurchases';

// The client asks the store whether somebody is signed in.
startFlow(function* nothing() {});

const sent = jest.spyOn(global, 'fetch');

const variables = () =>
  sent.mock.calls.map(([, options]) => JSON.parse(String(options?.body)).variables);

const edge = (id: string) => ({ node: listedPurchase(id), cursor: id });

/** Each page holds two purchases and overlaps the one before it by one. */
sent.mockImplementation(async (_, options) => {
  const start = Number(JSON.parse(String(options?.body)).variables.endCursor ?? 1);
  const endCursor = String(start + 1);
  const householdPurchases = {
    edges: [edge(String(start)), edge(endCursor)],
    pageInfo: {
      __typename: 'PageInfo',
      startCursor: String(start),
      endCursor,
      hasNextPage: true,
      hasPreviousPage: false,
    },
    totalCount: 9,
  };
  return new Response(JSON.stringify({ data: { householdPurchases } }), {
    headers: { 'content-type': 'application/json' },
  });
});

let shown: WithFilteredPurchases;
const states: string[] = [];

const Screen = withHouseholdPurchaseQueryWithFilter((props: WithFilteredPurchases) => {
  shown = props;
  const ids = props.householdPurchases?.edges.map(({ node }) => node.id).join('') ?? '';
  states.push(props.loading ? 'loading' : ids);
  return null;
});

const screen = (submittedSearchTerm?: string) => (
  <ApolloProvider client={client}>
    <Screen historyFilter submittedSearchTerm={submittedSearchTerm} />
  </ApolloProvider>
);

const answered = () => act(() => new Promise<void>(resolve => setTimeout(resolve, 20)));

test('a list grows in place, and only a new search shows the loading indicator', async () => {
  const view = await render(screen());
  await answered();
  await act(() => shown.fetchMore());
  await answered();
  expect(shown.householdPurchases?.totalCount).toBe(9);
  await act(() => shown.refetch());
  await view.rerender(screen('milk'));
  await answered();
  expect(states.filter((state, place) => state !== states[place - 1])).toEqual([
    'loading',
    '12',
    '123',
    '12',
    'loading',
    '12',
  ]);
  expect(variables()).toMatchObject([
    { historyFilter: true, first: 30 },
    { endCursor: '2' },
    {},
    { searchTerm: 'milk' },
  ]);
});
