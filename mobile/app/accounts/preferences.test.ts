import { answerTo } from '../core/graphql/testing';
import { USER_QUERY } from '../core/user/userCatalog';
import { savePreference } from './preferences';

test('the next preference is sent after the user has been read again', async () => {
  const steps: string[] = [];
  const save = (name: string) => savePreference(async () => steps.push(name));
  answerTo(USER_QUERY).mockImplementation(async () => {
    steps.push('user');
    return {};
  });
  await Promise.all([save('dinner days'), save('switch')]);
  expect(steps).toEqual(['dinner days', 'user', 'switch', 'user']);
});
