import { render, screen } from '@testing-library/react-native';
import { getPurchaseCircle } from './purchaseCircle';

const LONG_AGO = '2020-01-01T00:00:00Z';

test.each([
  ['in stock', { status: 'IN_STOCK', availableQuantity: 3 }, '3', '#11CD86'],
  ['opened', { status: 'IN_STOCK', availableQuantity: 0.5 }, '50%', '#11CD86'],
  ['expired', { status: 'IN_STOCK', expirationDate: LONG_AGO }, '0%', '#F70044'],
  ['frozen', { status: 'IN_STOCK', frozen: true, expirationDate: LONG_AGO }, '0%', '#4899F4'],
  ['used up', { status: 'CONSUMED', expirationDate: LONG_AGO }, '0%', '#7D8BB5'],
  ['not reviewed yet', { status: 'PENDING' }, '0%', '#bababa'],
])('%s', async (_, node, quantity, backgroundColor) => {
  await render(getPurchaseCircle({ node }, 50, 0));
  expect(screen.getByText(quantity).parent).toHaveStyle({ backgroundColor, left: 50 });
});
