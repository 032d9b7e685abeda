import { getLastNotificationResponse } from 'expo-notifications';
import { notifications } from './notifications';

jest.mock('expo-notifications');

const sent = { type: 'PURCHASES_DOWNLOADED', invoice_id: '7', message_to_user_id: '1' };
const sentLater = { ...sent, message_to_user_id: '2' };

const onIphone = (payload: object) => ({
  identifier: 'PURCHASES_DOWNLOADED',
  content: { data: null },
  trigger: { type: 'push', payload },
});
const onAndroid = (data: object) => ({
  identifier: `0:${JSON.stringify(data)}`,
  content: { data },
  trigger: { type: 'push', channelId: null },
});

test.each([
  ['an iPhone', onIphone],
  ['an Android phone', onAndroid],
])('%s tells once what each opened message is about', async (_, requestWith) => {
  const open = (data: object) => {
    const response = { notification: { request: requestWith(data) } };
    jest.mocked(getLastNotificationResponse).mockReturnValue(response as never);
  };
  open(sent);
  expect(await notifications.getLaunchNotification()).toEqual(sent);
  // Android creates the window anew and reports the message again.
  expect(await notifications.getLaunchNotification()).toBeUndefined();
  open(sentLater);
  expect(await notifications.getLaunchNotification()).toEqual(sentLater);
});
