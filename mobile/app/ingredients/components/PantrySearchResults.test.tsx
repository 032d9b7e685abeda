import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { PURCHASE_QUERY_WITH_FILTER } from '../../pantry/catalog/purchasesCatalog';
import { PantrySearchResults } from './PantrySearchResults';

const ignore = () => {};

test.each([
  ['all', false],
  ['the first 50', true],
])('a search says whether it shows everything: %s', async (part, hasNextPage) => {
  answerTo(PURCHASE_QUERY_WITH_FILTER, {
    householdPurchases: {
      edges: [{ node: { id: '1', product: { id: '7' } } }],
      pageInfo: { hasNextPage },
    },
  });
  await client.clearStore();
  await renderWithStore(<PantrySearchResults onReset={ignore} onSwap={ignore} term="cheese" />);
  await screen.findByText(new RegExp(`^These are ${part} .*items matching "cheese"$`));
});
