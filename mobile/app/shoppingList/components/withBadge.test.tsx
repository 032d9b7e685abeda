import { ApolloProvider } from '@apollo/client/react';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { client } from '../../core/data/client';
import { listed, setList } from '../testing';
import { withBadge } from './withBadge';

test('the badge shows the number of unticked items', async () => {
  await render(<ApolloProvider client={client}>{withBadge(<Text>Cart</Text>)}</ApolloProvider>);
  expect(screen.queryByText(/\d/)).toBeNull();

  const { node } = listed('3', '300');
  await act(() =>
    setList(listed('1', '100'), listed('2', '200'), { node: { ...node, completed: true } }),
  );
  expect(screen.getByText('2')).toBeTruthy();
  await act(() => setList({ node: { ...node, onTheList: false } }));
  expect(screen.queryByText(/\d/)).toBeNull();
  expect(screen.getByText('Cart')).toBeTruthy();
});
