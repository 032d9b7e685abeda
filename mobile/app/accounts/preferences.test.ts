import { client } from '../core/graphql/client';
import { savePreference } from './preferences';

test('the next preferences are sent once the user shows the last ones', async () => {
  const steps: string[] = [];
  const save = (name: string) => savePreference(async () => steps.push(name));
  jest.spyOn(client, 'query').mockImplementation(async () => {
    steps.push('user');
    return { data: undefined } as never;
  });
  await Promise.all([save('dinner days'), save('switch')]);
  expect(steps).toEqual(['dinner days', 'user', 'switch', 'user']);
});
