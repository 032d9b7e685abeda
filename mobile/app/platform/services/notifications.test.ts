import { getLastNotificationResponseAsync } from 'expo-notifications';
import { notifications } from './notifications';

jest.mock('expo-notifications');

const sent = { type: 'PURCHASES_DOWNLOADED', invoice_id: '7' };

test.each([
  ['an iPhone', { content: { data: null }, trigger: { type: 'push', payload: sent } }],
  ['an Android phone', { content: { data: sent }, trigger: { type: 'push', channelId: null } }],
])('%s tells once what the opened message is about', async (phone, request) => {
  const response = { notification: { request: { identifier: phone, ...request } } };
  jest.mocked(getLastNotificationResponseAsync).mockResolvedValue(response as never);
  expect(await notifications.getLaunchNotification()).toEqual(sent);
  // Android creates the window anew and reports the message again.
  expect(await notifications.getLaunchNotification()).toBeUndefined();
});
