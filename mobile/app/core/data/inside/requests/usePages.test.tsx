import { ApolloProvider } from '@apollo/client/react';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { graphql } from '../../graphql';
import { answerTo } from '../../testing';
import { client } from './client';
import { type Pages, usePages } from './usePages';

const SCANS = graphql(`
  query scans($first: Int = 2, $endCursor: String) {
    barcodeScans(first: $first, after: $endCursor) {
      edges {
        node {
          id
        }
      }
      pageInfo {
        endCursor
        hasNextPage
      }
    }
  }
`);

const page = (ids: string, endCursor: string) => ({
  barcodeScans: {
    edges: [...ids].map(id => ({ node: { id } })),
    pageInfo: { endCursor, hasNextPage: true },
  },
});

let list: Pages<unknown>;

function Scans() {
  const scans = usePages(SCANS, {});
  list = scans;
  return <Text>{scans.data?.edges.map(({ node }) => node.id).join('')}</Text>;
}

async function renderFirstPage() {
  const answer = answerTo(SCANS, page('ab', 'b'));
  await client.clearStore();
  const { unmount } = await render(
    <ApolloProvider client={client}>
      <Scans />
    </ApolloProvider>,
  );
  await screen.findByText('ab');
  return { answer, unmount };
}

test('the next page joins the list, without a copy of all earlier ones', async () => {
  const { answer, unmount } = await renderFirstPage();
  const fromCache = jest.spyOn(client.cache, 'diff');
  answer.mockResolvedValue(page('cd', 'd'));
  await act(async () => list.readMore());
  await screen.findByText('abcd');
  // The cache remembers what it has read for each set of variables.
  const cursors = fromCache.mock.calls.map(([{ variables }]) => variables?.endCursor);
  expect(new Set(cursors)).toEqual(new Set([undefined]));
  await unmount();
});

test.each([
  ['the next page is', () => list.readMore()],
  ['the list is', () => list.refetch()],
])('a row that disappears while %s being read leaves the screen at once', async (_, read) => {
  const { answer, unmount } = await renderFirstPage();
  answer.mockReturnValue(new Promise(() => {}));
  await act(async () => {
    read();
  });
  expect(answer).toHaveBeenCalledTimes(2);
  await act(async () => {
    client.cache.modify({
      fields: {
        barcodeScans: known => ({ ...known, edges: known.edges.slice(1) }),
      },
    });
  });
  await screen.findByText('b');
  await unmount();
});
