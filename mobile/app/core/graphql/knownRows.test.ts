import { gql } from '@apollo/client';
import { forEachRow } from '../../../../backend/core/rows';
import { type AppStore, setAppStore } from '../store/appStore';
import { client } from './client';

setAppStore({ getState: () => ({ authProps: { loggedIn: true } }) } as unknown as AppStore, {
  purge: async () => {},
});

const PANTRY = gql`
  query pantry {
    pantry { edges { node { ...state id name } } }
  }
  fragment state on Food { frozen quantity eatBy }
`;

const food = (id: string, name: string) => ({
  __typename: 'Edge',
  node: { __typename: 'Food', id, name, frozen: null, quantity: 0.5, eatBy: '2024-03-05' },
});

test('a list that is read again brings only the rows that the device lacks', async () => {
  let stored = ['Milk', 'Eggs'].map(name => food(name, name));
  const sent: number[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, options) => {
    const known: string[] = JSON.parse(String(options?.body)).extensions?.knownRows ?? [];
    const edges = stored.map((row): unknown => {
      let answer: unknown = row;
      forEachRow([row], (_row, fingerprint) => {
        if (known.includes(fingerprint)) answer = fingerprint;
      });
      return answer;
    });
    sent.push(edges.filter(row => typeof row === 'object').length);
    return new Response(JSON.stringify({ data: { pantry: { __typename: 'Pantry', edges } } }));
  });
  const read = async () =>
    (await client.query({ query: PANTRY, fetchPolicy: 'network-only' })).data;

  await read();
  stored = [food('Bagels', 'Bagels'), food('Eggs', 'Brown Eggs'), stored[0]];
  expect(await read()).toEqual({ pantry: { __typename: 'Pantry', edges: stored } });
  expect(sent).toEqual([2, 2]);
});
