import { graphql } from '../../graphql';
import { createCache } from './cache';

const QUERY = graphql(`
  query scans($endCursor: String) {
    barcodeScans(after: $endCursor) {
      edges {
        cursor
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

const cache = createCache();

/** Returns the whole list after a page has arrived: each row with the page that it came from. */
function receive(page: string, ids: string, endCursor?: string, hasNextPage = true) {
  const barcodeScans = {
    edges: [...ids].map(id => ({
      cursor: page,
      node: { __typename: 'BarcodeScanNode' as const, id },
    })),
    pageInfo: { endCursor: page, hasNextPage },
  };
  cache.writeQuery({ query: QUERY, variables: { endCursor }, data: { barcodeScans } });
  const list = cache.readQuery({ query: QUERY })?.barcodeScans;
  return [list?.edges.map(({ node, cursor }) => node.id + cursor).join(' '), list?.pageInfo];
}

test('the next page is added to a list, and the first page replaces it', () => {
  receive('1', 'abc');
  const grown = ['a1 b1 c1 d2 e2', { endCursor: '2', hasNextPage: true }];
  expect(receive('2', 'cde', '1')).toEqual(grown);
  expect(receive('2', 'xyz', '1')).toEqual(grown);
  expect(receive('1', 'ab')).toEqual(['a1 b1', { endCursor: '1', hasNextPage: true }]);
});

test('a list ends when the rows of its next page have been deleted meanwhile', () => {
  receive('1', 'abc');
  expect(receive('1', '', '1', false)).toEqual([
    'a1 b1 c1',
    { endCursor: '1', hasNextPage: false },
  ]);
});
