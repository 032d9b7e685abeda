import { graphql } from '../../graphql';
import { client } from './client';
import { refetchQuerySilent } from './refetchQuerySilent';

const QUERY = graphql(`
  query {
    minVersion
  }
`);
const known = () => client.readQuery({ query: QUERY })?.minVersion;

test('a new answer replaces the cached one, but a failure doesn’t', async () => {
  const ask = jest.spyOn(client, 'query');
  client.writeQuery({ query: QUERY, data: { minVersion: 1 } });

  ask.mockResolvedValueOnce({ data: { minVersion: 2 } });
  await refetchQuerySilent(QUERY);
  expect(known()).toBe(2);

  ask.mockRejectedValueOnce(new Error('Network request failed'));
  await refetchQuerySilent(QUERY);
  expect(known()).toBe(2);
});
