import Constants from 'expo-constants';
import { settingsFor } from './buildSettings';

test.each([
  ['nothing: the back end that is nearest', undefined, 'http://localhost:4000'],
  ['where its API lies', 'https://graphql.example/graphql', 'https://graphql.example'],
])('a build is told %s; the other addresses follow', (_, apiLocation, backEnd) => {
  jest.replaceProperty(
    Constants.expoConfig?.extra as object,
    'apiLocation' as never,
    apiLocation as never,
  );
  expect(settingsFor('http://localhost:4000')).toMatchObject({
    apiLocation: `${backEnd}/graphql`,
    bucketUrl: `${backEnd}/static/`,
    addressEchoUrl: `${backEnd}/address`,
    websiteUrl: backEnd,
  });
});
