import * as platform from '../../platform/services/analytics';
import { settings } from '../../platform/settings/settings';
import { environment } from '../environment';
import { logger } from '../logging/log';
import { createAlias, getMixpanelClient, initializeMixpanel, track } from './track';
import { TRACKING_MAP } from './trackingMap';

const service = { track: jest.fn(), alias: jest.fn(), getDistinctId: async () => 'device' };

beforeEach(async () => {
  jest.restoreAllMocks();
  service.track.mockReset();
  settings.analyticsToken = 'project';
  jest.spyOn(platform, 'createAnalyticsClient').mockResolvedValue(service as never);
  await initializeMixpanel();
});

const { ADDED_TO_SHOPPING_LIST, VIEW_SCREEN } = TRACKING_MAP;

test.each([
  ['renamed', { count: 1, came_from: 'recommended' }, { count: 1, screen_name: 'recommended' }],
  ['the later of two wins', { came_from: 'a', screen: 'b' }, { screen_name: 'b' }],
  ['unlisted ones pass', { mood: 'hungry' }, { mood: 'hungry' }],
  ['none', undefined, {}],
])('properties: %s', async (_, given, sent) => {
  track(ADDED_TO_SHOPPING_LIST.KEY, given);
  await getMixpanelClient();
  expect(service.track.mock.calls).toEqual([['ADDED_TO_SHOPPING_LIST', sent]]);
});

test('an unknown event logs an error, except in the testing environment', async () => {
  const refused = jest.spyOn(logger, 'error').mockReturnValue();
  track('EAT_SOUP' as never);
  expect(refused.mock.calls).toEqual([['Unsupported analytics event EAT_SOUP.']]);
  jest.spyOn(environment, 'isTest').mockReturnValue(true);
  track('EAT_SOUP' as never);
  expect(refused).toHaveBeenCalledTimes(1);
  expect(service.track).not.toHaveBeenCalled();
});

test('no events are sent during development', async () => {
  jest.spyOn(environment, 'isDev').mockReturnValue(true);
  track(VIEW_SCREEN.KEY, { screen_name: 'PlanContainer' });
  await createAlias('7');
  expect([service.track, service.alias].map(sent => sent.mock.calls)).toEqual([[], []]);
});
