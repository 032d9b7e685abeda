import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { pass, renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { COLLECTION_ITEMS_QUERY, type CollectionItemEdge } from '../catalog/collectionItemsCatalog';
import { CollectionRowContainer, CollectionRowContainerPure } from './CollectionRowContainer';

const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();

const recipes = (count: number) =>
  Array.from({ length: count }, (_, place) => ({
    node: { id: `c${place}`, recipe: { id: String(place), title: `Soup ${place}` } },
  })) as unknown as CollectionItemEdge[];

const showRow = (
  edges: CollectionItemEdge[],
  props: Partial<ComponentProps<typeof CollectionRowContainerPure>> = {},
) =>
  renderWithStore(
    <CollectionRowContainerPure
      collectionId="9"
      collectionItems={{ edges, pageInfo: { hasNextPage: false } }}
      index={1}
      renderItem={({ node }) => <Text>{node.recipe?.title}</Text>}
      title="Soups"
      {...props}
    />,
  );

test.each([
  [3, 3],
  [4, 4],
  [9, 8],
])('of %i items %i are shown: the last ones wait for a full page', async (count, shown) => {
  await showRow(recipes(count));
  expect(screen.getAllByText(/^Soup \d$/)).toHaveLength(shown);
});

test('an empty collection shows nothing, not even its title', async () => {
  await showRow([]);
  expect(screen.queryByText('Soups')).toBeNull();
});

test('the title opens the collection, unless it contains products', async () => {
  await showRow(recipes(4), { noSeeAll: true });
  await fireEvent.press(screen.getByText('Soups'));
  const params = { collectionId: '9', collectionTitle: 'Soups', cookNow: undefined };
  expect(navigate.mock.calls).toEqual([['CollectionContainer', params]]);

  const milk = { node: { id: 'm', product: { id: '8' } } } as unknown as CollectionItemEdge;
  await showRow([milk], { title: 'Dairy' });
  expect(screen.queryByText('SEE ALL')).toBeNull();
});

test('a row that couldn’t be read is shown when the connection is back', async () => {
  jest.useFakeTimers();
  const read = answerTo(COLLECTION_ITEMS_QUERY, { collectionItems: { edges: recipes(3) } });
  read.mockRejectedValueOnce(OFFLINE);
  await renderWithStore(
    <CollectionRowContainer
      collectionId="9"
      index={0}
      renderItem={({ node }) => <Text>{node.recipe?.title}</Text>}
      title="Soups"
    />,
  );
  await pass(5000);
  screen.getByText('Soup 2');
  jest.useRealTimers();
});
