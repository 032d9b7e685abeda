/*
 * Checks that refreshing a paged list through the client keeps the rows that an observed query
 * already shows, and that a request which is sent again measures the list afresh. The mocked
 * `fetch` cuts its pages by the `first` variable that reaches it, so the number of cached rows
 * shows which length was asked for. Both tests share one client and its cache.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import { type AppStore, setAppStore } from '../../../store/appStore';
import { client } from '../requests/client';
import { refetchQuerySilent } from '../requests/refetchQuerySilent';

setAppStore({ getState: () => ({ authProps: { loggedIn: true } }) } as unknown as AppStore, {
  purge: async () => {},
  whenRestored: async () => {},
  whenWorkIsStored: async () => {},
  forgetWork: async () => {},
});

type History = { householdPurchases: { edges: unknown[] } };

const HISTORY: TypedDocumentNode<History, { searchTerm?: string; endCursor?: string }> = gql`
  query history($first: Int = 30, $endCursor: String, $searchTerm: String) {
    householdPurchases(first: $first, after: $endCursor, searchTerm: $searchTerm) {
      edges { node { id } }
      pageInfo { endCursor }
    }
  }
`;

/** Answers with pages of a list of a hundred purchases, as the back end does. */
const answerPage = async (_: unknown, request?: RequestInit) => {
  const { first, endCursor } = JSON.parse(String(request?.body)).variables;
  // The cursor is the index of the next row, as text: `endCursor` '30' with `first` 30 gives rows
  // 30 to 59 and the new cursor '60'.
  const start = Number(endCursor ?? 0);
  const end = Math.min(start + first, 100);
  const edges = Array.from({ length: end - start }, (_, row) => ({
    node: { __typename: 'PurchaseNode', id: String(start + row) },
  }));
  const householdPurchases = { edges, pageInfo: { endCursor: String(end) } };
  return new Response(JSON.stringify({ data: { householdPurchases } }));
};

test('reading a list again keeps all rows to which the user has scrolled', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(answerPage);
  const history = client.watchQuery({ query: HISTORY, variables: { searchTerm: '' } });
  const screen = history.subscribe({});
  const rows = async () => {
    await new Promise(setImmediate);
    return client.readQuery({ query: HISTORY })?.householdPurchases.edges.length;
  };

  await history.refetch();
  expect(await rows()).toBe(30);
  await history.fetchMore({ variables: { endCursor: '30' } });
  expect(await rows()).toBe(60);

  // `rowsShown` finds 60 rows, so `first` becomes the larger of 30 and 60, and a single request
  // brings rows 0 to 59.
  await refetchQuerySilent(HISTORY);
  expect(await rows()).toBe(60);
  await client.refetchQueries({ include: [HISTORY] });
  expect(await rows()).toBe(60);

  // No screen shows the list any more, so one page is enough.
  screen.unsubscribe();
  // Without an observed query `rowsShown` returns 0, so `first` stays at 30.
  await refetchQuerySilent(HISTORY);
  expect(await rows()).toBe(30);
});

test('a list that is asked for again, because its answer was late, has the rows that are shown by then', async () => {
  let answerLate = () => {};
  const arrived = new Promise<void>(resolve => {
    answerLate = resolve;
  });
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(answerPage);
  const history = client.watchQuery({ query: HISTORY, variables: { searchTerm: 'late' } });
  const screen = history.subscribe({});
  await history.refetch();

  network.mockImplementationOnce(async (...request) => {
    await arrived;
    return answerPage(...request);
  });
  const refreshed = history.refetch();
  // Lets the refetch reach `fetch` first, so that it takes the held answer and `fetchMore`
  // doesn't.
  await new Promise(setImmediate);
  await history.fetchMore({ variables: { endCursor: '30' } });
  network.mockResolvedValueOnce(new Response('{"data":{"save":null}}'));
  // This mutation is sent after the refetch and answered before it, which makes the held answer
  // late. `sendQuery` then sends the query again, and as 60 rows are shown by now, it asks for 60
  // instead of 30.
  await client.mutate({ mutation: gql`mutation save { save { ok } }` });
  answerLate();
  await refreshed;
  expect(history.getCurrentResult().data?.householdPurchases?.edges).toHaveLength(60);
  screen.unsubscribe();
});
