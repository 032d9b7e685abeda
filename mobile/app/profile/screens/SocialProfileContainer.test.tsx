import { NavigationContext } from '@react-navigation/native';
import { screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { answerTo } from '../../core/graphql/testing';
import { rosa } from '../../core/user/testing';
import { SAVED_RECIPE_COUNT_QUERY } from '../../recipes/catalog/recipeCollectionsCatalog';
import { SocialProfileContainer } from './SocialProfileContainer';

const steps = (...completed: boolean[]) => ({
  edges: [
    ...completed.map(isCompleted => ({ node: { step: 'COOK_A_RECIPE', completed: isCompleted } })),
    { node: { step: 'PANTRY_INTRO', completed: true } },
  ],
});

async function open({
  statuses = [],
  totalCost = 0,
  profile = {},
  me = {},
  saved = 0,
}: {
  statuses?: string[];
  totalCost?: number;
  profile?: object;
  me?: object;
  saved?: number;
}) {
  await client.clearStore();
  answerTo(SAVED_RECIPE_COUNT_QUERY, { userRecipes: { totalCount: saved } });
  const navigation = {
    getState: () => ({ routes: [{ key: 'first' }] }),
    navigate: jest.fn(),
    isFocused: () => true,
    addListener: () => () => {},
  };
  const props = {
    navigation,
    route: { key: 'first' },
    userQuery: { data: { me: { ...rosa, ...me } } },
    socialProfile: { id: '1', isViewingOwnProfile: true, ...profile },
    data: {
      usersStoreConnections: {
        edges: statuses.map(status => ({ node: { credentialsStatusForCurrentDevice: status } })),
      },
    },
    invoiceInfoPastMonthQuery: { data: { invoiceInfoPastMonth: { totalCost } } },
  };
  await renderWithStore(
    <NavigationContext.Provider value={navigation as never}>
      {screenWith(SocialProfileContainer, props)}
    </NavigationContext.Provider>,
  );
}

test.each([
  [['Verified', 'Exception'], 'Error Update Required'],
  [['Waiting'], 'Link Account'],
  [['Verified', 'Checking', 'Unknown', 'Waiting'], '3 connected'],
])('stores in the states %j: %s', async (statuses, summary) => {
  await open({ statuses });
  screen.getByText(summary);
});

test('the profile sums up spending, saved recipes and the checklist', async () => {
  await open({
    totalCost: 1234.5,
    saved: 250,
    me: { onboardingstepSet: steps(true, false, false, false) },
  });
  screen.getByText('$1,234.50 last 30 days');
  await screen.findByText('250+ saved');
  expect(screen.getByTestId('checklist-progress')).toHaveStyle({ width: '25%' });
});

test('the profile of another user shows their name, but no settings', async () => {
  await open({
    profile: { id: '2', isViewingOwnProfile: false, firstName: 'Ann', lastName: 'Fig' },
  });
  screen.getByText('Ann Fig');
  expect(screen.queryByLabelText('Settings')).toBeNull();
  expect(screen.queryByText('Stores')).toBeNull();
});
