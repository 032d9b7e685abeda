import { answerTo } from '../core/data/testing';
import * as share from '../platform/otherApps/share';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';
import { shareRecipe } from './shareRecipe';

const LINK = 'https://larderix.example/l/7';
const PAGE = 'https://soup.example/leek';

test.each([
  ['published', { dynamicLink: LINK, isOpenToOthers: true, sourceUrl: PAGE }, LINK],
  [
    'that only the household can open',
    { dynamicLink: LINK, isOpenToOthers: false, sourceUrl: PAGE },
    PAGE,
  ],
])('a recipe %s is shared while its screen is loading', async (_, recipe, address) => {
  const sheet = jest.spyOn(share, 'shareText').mockReset().mockResolvedValue('share sheet');
  answerTo(RECIPE_QUERY, { recipe });
  await shareRecipe({ id: address });
  expect(sheet.mock.calls).toEqual([[`I found this recipe on Larderix! ${address}`]]);
});
