import { ApolloClient, ApolloLink, gql, InMemoryCache } from '@apollo/client';
import { delay } from '../../../utils/delay';
import { tellQueriesTogether } from './tellTogether';

const BREAD = gql`query bread { bread }`;
const ALL = gql`query all { bread milk }`;

test('all queries learn of a change in one turn, after which React renders', async () => {
  tellQueriesTogether();
  const client = new ApolloClient({ cache: new InMemoryCache(), link: ApolloLink.empty() });
  client.writeQuery({ query: ALL, data: { bread: 1, milk: 1 } });
  const order: string[] = [];
  const watch = (query: typeof ALL, name: string) =>
    client.watchQuery({ query }).subscribe(() => {
      order.push(name);
      queueMicrotask(() => order.push('render'));
    });
  const watching = [watch(BREAD, 'bread'), watch(ALL, 'all')];
  await delay(0);
  order.length = 0;

  client.cache.writeQuery({ query: ALL, data: { bread: 2, milk: 1 } });
  await delay(10);
  expect(order).toEqual(['bread', 'all', 'render', 'render']);
  for (const each of watching) each.unsubscribe();
});
