import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { NO_INGREDIENTS } from '../ingredientGroups';
import { RecipeDirections } from './RecipeDirections';

const NONE = 'This recipe has no directions yet';
const WEBSITE = 'View Directions on Website';

test.each([
  ['without directions', { recipedirectionSet: { edges: [] } }, [NONE]],
  [
    'with directions on its website',
    { recipedirectionSet: { edges: [] }, sourceUrl: 'https://example.com/pie' },
    [WEBSITE],
  ],
  ['that is still loading', {}, []],
])('a recipe %s', async (_, details, shown) => {
  const recipe = { id: '7', ...details };
  await renderWithStore(
    <RecipeDirections
      checkedSteps={{}}
      checkUncheckStep={jest.fn()}
      ingredients={{ recipe, groups: NO_INGREDIENTS, scaleFactor: 1 }}
      navToRecipeWebview={jest.fn()}
      servings={null}
    />,
  );
  expect([NONE, WEBSITE].filter(text => screen.queryByText(text))).toEqual(shown);
});
