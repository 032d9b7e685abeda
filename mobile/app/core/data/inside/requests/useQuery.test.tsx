import { gql } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { type AppStore, setAppStore } from '../../../store/appStore';
import { settled } from '../../../store/testing';
import { receiveNews } from '../upToDate/answerVersions';
import { client } from './client';
import { useQuery } from './useQuery';

setAppStore({ getState: () => ({ authProps: { loggedIn: true } }) } as unknown as AppStore, {
  purge: async () => {},
  whenRestored: async () => {},
  whenWorkIsStored: async () => {},
  forgetWork: async () => {},
});

const SHELF = gql`query shelf { shelf }`;

let changes = 0;
let stored = 'bread';
const asked = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
  const age = { number: changes, areas: ['pantry'] };
  if (stored) return new Response(JSON.stringify({ data: { shelf: stored }, extensions: { age } }));
  const errors = [{ message: 'Shelf not found', extensions: { code: 'NOT_FOUND' } }];
  return new Response(JSON.stringify({ errors, data: null }));
});

const change = (food: string) =>
  act(async () => {
    stored = food;
    changes += 1;
    receiveNews({ householdId: '1', changes: { pantry: changes, list: 0 } });
    await settled();
  });

let isFocused = true;
let showScreen = () => {};
const navigation = {
  isFocused: () => isFocused,
  addListener: (_: string, listener: () => void) => {
    showScreen = listener;
    return () => {};
  },
};

function Shelf() {
  const { data, error } = useQuery<{ shelf: string }>(SHELF);
  return <Text>{data?.shelf ?? error?.message}</Text>;
}

test('changes of the household update the visible screen at once, and a covered one when it is shown again', async () => {
  client.writeQuery({ query: SHELF, data: { shelf: 'what was known at the last start' } });
  await render(
    <NavigationContext.Provider value={navigation as never}>
      <ApolloProvider client={client}>
        <Shelf />
      </ApolloProvider>
    </NavigationContext.Provider>,
  );
  await screen.findByText('bread');

  await change('bagels');
  await screen.findByText('bagels');

  asked.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await change('buns');
  expect(screen.getByText('bagels')).toBeVisible();
  await act(async () => receiveNews({ householdId: '1', changes: { pantry: changes, list: 0 } }));
  await screen.findByText('buns');

  isFocused = false;
  await change('rolls');
  expect(screen.getByText('buns')).toBeVisible();
  isFocused = true;
  await act(async () => showScreen());
  await screen.findByText('rolls');
  await act(async () => showScreen());
  expect(asked).toHaveBeenCalledTimes(5);

  await change('');
  await screen.findByText('Shelf not found');
});

const PRICES = gql`query prices { shelf }`;

function Prices() {
  const { data } = useQuery<{ shelf: string }>(PRICES, { context: { restMs: 100 } });
  return <Text>{data?.shelf}</Text>;
}

test('what a covered screen couldn’t read is read once there is a connection', async () => {
  await change('naan');
  await client.clearStore();
  isFocused = false;
  asked.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await render(
    <NavigationContext.Provider value={navigation as never}>
      <ApolloProvider client={client}>
        <Prices />
      </ApolloProvider>
    </NavigationContext.Provider>,
  );
  await act(settled);
  await act(async () => receiveNews({ householdId: '1', changes: { pantry: changes, list: 0 } }));
  await screen.findByText('naan');
  isFocused = true;
});

test('an answer that needn’t be up to date at once is read only once after many changes', async () => {
  await change('rye');
  await render(
    <ApolloProvider client={client}>
      <Prices />
    </ApolloProvider>,
  );
  await screen.findByText('rye');
  asked.mockClear();
  await change('spelt');
  await change('oats');
  await screen.findByText('oats');
  expect(asked).toHaveBeenCalledTimes(1);
});

test('a refresh whose answer got lost is repeated, although no further news come', async () => {
  await change('bread');
  await render(
    <ApolloProvider client={client}>
      <Prices />
    </ApolloProvider>,
  );
  await screen.findByText('bread');
  asked.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await change('toast');
  await act(settled);
  expect(screen.getByText('bread')).toBeVisible();
  await screen.findByText('toast');
});

function Search() {
  const { data, error } = useQuery<{ shelf: string }>(PRICES, { fetchPolicy: 'network-only' });
  return <Text>{data?.shelf ?? error?.message}</Text>;
}

test('a search that was repeated without a connection is answered when there is one', async () => {
  await change('pita');
  const search = (
    <ApolloProvider client={client}>
      <Search />
    </ApolloProvider>
  );
  const { unmount } = await render(search);
  await screen.findByText('pita');
  await unmount();
  asked.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await render(search);
  await screen.findByText('Network request failed');
  await screen.findByText('pita');
});
