import { ApolloLink, Observable } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { client } from '../../core/graphql/client';
import { configureStore } from '../../core/store/configureStore';
import { knowRosa } from '../../core/user/testing';
import { startSession } from '../startSession';
import LoggedInContainer from './LoggedInContainer';

jest.mock('../startSession', () => ({ startSession: jest.fn() }));

test('without a network the user may try again, then play, until the user is known', async () => {
  const offline = () => new Error('Network request failed');
  client.setLink(new ApolloLink(() => new Observable(answer => answer.error(offline()))));
  await render(
    <Provider store={configureStore([])}>
      <ApolloProvider client={client}>
        <LoggedInContainer />
      </ApolloProvider>
    </Provider>,
  );
  const tryAgain = await screen.findByText('Try again');
  expect(screen.getByText('Log out')).toBeVisible();
  expect(screen.queryByText('Play')).toBeNull();

  await userEvent.press(tryAgain);
  expect(await screen.findByText('Play')).toBeVisible();
  expect(startSession).not.toHaveBeenCalled();

  knowRosa();
  await waitFor(() => expect(startSession).toHaveBeenCalledTimes(1));
});
