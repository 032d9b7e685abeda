import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { SPEND_BY_PRODUCT_CATEOGRY_QUERY } from '../catalog/spendingCatalog';
import { SpendByProductCategoryContainer } from './SpendByProductCategoryContainer';

beforeEach(() => client.clearStore());

test.each([
  ['has never spent anything', false, 'Connect My Stores'],
  ['has spent something in another period', true, 'There is no data for this time period'],
])('a user without stores who %s', async (_, valid, shown) => {
  answerTo(USER_QUERY, { me: rosa });
  answerTo(SPEND_BY_PRODUCT_CATEOGRY_QUERY, {
    spendByProductCategory: { valid, data: '[]', totalSpend: 0 },
  });
  await renderWithStore(<SpendByProductCategoryContainer />);
  expect(await screen.findByText(shown)).toBeTruthy();
});
