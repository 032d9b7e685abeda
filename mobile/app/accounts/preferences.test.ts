import { answerTo } from '../core/graphql/testing';
import { USER_QUERY } from '../core/user/userCatalog';
import { savePreference } from './preferences';

test('the next preferences are sent once the user shows the last ones', async () => {
  const steps: string[] = [];
  const save = (name: string) => savePreference(async () => steps.push(name));
  answerTo(USER_QUERY).mockImplementation(async () => {
    steps.push('user');
    return {};
  });
  await Promise.all([save('dinner days'), save('switch')]);
  expect(steps).toEqual(['dinner days', 'user', 'switch', 'user']);
});
