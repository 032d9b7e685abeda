import { NavigationContext } from '@react-navigation/native';
import { screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import type { ResultOf } from '../../core/data/graphql';
import { answerTo, type Fields } from '../../core/data/testing';
import { knowRosa, rosa } from '../../core/user/testing';
import { type CurrentUser, SOCIAL_PROFILE_QUERY } from '../../core/user/userCatalog';
import { INVOICE_INFO_PAST_MONTH_QUERY } from '../../invoices/catalog/spendingCatalog';
import { SAVED_RECIPE_COUNT_QUERY } from '../../recipes/catalog/recipeCollectionsCatalog';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import SocialProfileContainer from './SocialProfileContainer';

const step = (name: string, completed: boolean) => ({
  node: { step: name, completed, completedAt: null, extraData: null, position: null },
});
const steps = (...completed: boolean[]) => ({
  edges: [
    ...completed.map(isCompleted => step('COOK_A_RECIPE', isCompleted)),
    step('PANTRY_INTRO', true),
  ],
});

type Profile = {
  statuses?: string[];
  totalCost?: number;
  profile?: Fields<ResultOf<typeof SOCIAL_PROFILE_QUERY>>['socialProfile'];
  me?: Partial<CurrentUser>;
  saved?: number;
};

async function open({ statuses = [], totalCost = 0, profile, me = {}, saved = 0 }: Profile) {
  await client.clearStore();
  knowRosa(me);
  answerTo(SAVED_RECIPE_COUNT_QUERY, { savedRecipeCount: saved });
  answerTo(SOCIAL_PROFILE_QUERY, { socialProfile: { isViewingOwnProfile: true, ...profile } });
  answerTo(INVOICE_INFO_PAST_MONTH_QUERY, { invoiceInfoPastMonth: { totalCost } });
  answerTo(STORE_CONNECTIONS_QUERY, {
    usersStoreConnections: {
      edges: statuses.map((status, place) => ({
        node: {
          id: `${place}`,
          user: { id: rosa.id },
          credentialsStatusForCurrentDevice: status,
        },
      })),
    },
  });
  const navigation = {
    getState: () => ({ routes: [{ key: 'first' }] }),
    navigate: jest.fn(),
    isFocused: () => true,
    addListener: () => () => {},
  };
  await renderWithStore(
    <NavigationContext.Provider value={navigation as never}>
      {screenWith(SocialProfileContainer, { navigation, route: { key: 'first' } })}
    </NavigationContext.Provider>,
  );
}

test.each([
  [['Verified', 'Exception'], 'Error Update Required'],
  [['Waiting'], 'Link Account'],
  [['Verified', 'Checking', 'Unknown', 'Waiting'], '3 connected'],
])('stores in the states %j: %s', async (statuses, summary) => {
  await open({ statuses });
  await screen.findByText(summary);
});

test('the profile sums up spending, saved recipes and the checklist', async () => {
  await open({
    totalCost: 1234.5,
    saved: 1250,
    me: { onboardingstepSet: steps(true, false, false, false) },
  });
  await screen.findByText('$1,234.50 last 30 days');
  await screen.findByText('1,250 saved');
  expect(screen.getByTestId('checklist-progress')).toHaveStyle({ width: '25%' });
});

test('the profile of another user shows their name, but no settings', async () => {
  await open({
    profile: { id: '2', isViewingOwnProfile: false, firstName: 'Ann', lastName: 'Fig' },
  });
  await screen.findByText('Ann Fig');
  expect(screen.queryByLabelText('Settings')).toBeNull();
  expect(screen.queryByText('Stores')).toBeNull();
});
