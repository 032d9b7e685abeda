import { ApolloLink, Observable } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { client } from '../../core/data/client';
import { configureStore } from '../../core/session/configureStore';
import { knowRosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { startSession } from '../startSession';
import LoggedInContainer from './LoggedInContainer';

jest.mock('../startSession', () => ({ startSession: jest.fn() }));

const open = () =>
  render(
    <Provider store={configureStore([])}>
      <ApolloProvider client={client}>
        <LoggedInContainer />
      </ApolloProvider>
    </Provider>,
  );

test('without a connection the user can try again or play a game', async () => {
  const offline = () => new Error('Network request failed');
  client.setLink(new ApolloLink(() => new Observable(answer => answer.error(offline()))));
  await open();
  const tryAgain = await screen.findByText('Try again');
  expect(screen.getByText('Log out')).toBeVisible();
  expect(screen.queryByText('Play')).toBeNull();

  await userEvent.press(tryAgain);
  expect(await screen.findByText('Play')).toBeVisible();
  expect(startSession).not.toHaveBeenCalled();

  knowRosa();
  await waitFor(() => expect(startSession).toHaveBeenCalledTimes(1));
});

test('a user who was unknown before signing in is requested again', async () => {
  const asked = jest.fn(() => new Observable<never>(() => {}));
  client.setLink(new ApolloLink(asked));
  const nobody = { me: null, socialNetwork: null, connectStoresOnboardingEnabled: null };
  client.writeQuery({ query: USER_QUERY, data: nobody });
  await open();
  await waitFor(() => expect(asked).toHaveBeenCalled());
});
