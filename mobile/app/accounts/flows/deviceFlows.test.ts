import { AppState } from 'react-native';
import { login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo } from '../../core/data/testing';
import { settled, startFlow } from '../../core/store/testing';
import * as push from '../../platform/services/pushRegistration';
import { FCM_DEVICE_MUTATION } from '../catalog/deviceCatalog';
import { registerDeviceFlow } from './deviceFlows';

test('a device that couldn’t register for push messages tries again when the user comes back', async () => {
  const listeners = new Set<(state: string) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener as never);
    return { remove: () => listeners.delete(listener as never) } as never;
  });
  const comeBack = async () => {
    for (const listener of listeners) listener('active');
    await settled();
  };
  const save = answerTo(FCM_DEVICE_MUTATION, { fcmDeviceMutation: { message: null } });
  const ask = jest
    .spyOn(push, 'getPushRegistration')
    .mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'))
    .mockResolvedValue({ registrationToken: 'phone', deviceType: 'Android' });

  const store = startFlow(registerDeviceFlow);
  store.dispatch(login());
  await settled();
  expect(save).not.toHaveBeenCalled();
  await comeBack();
  expect(save.mock.lastCall?.[0]).toMatchObject({ registrationToken: 'phone' });
  await comeBack();
  expect(save).toHaveBeenCalledTimes(1);

  store.dispatch(logUserOut());
  ask.mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'));
  store.dispatch(login());
  await settled();
  store.dispatch(logUserOut());
  await comeBack();
  expect(save).toHaveBeenCalledTimes(1);
});
