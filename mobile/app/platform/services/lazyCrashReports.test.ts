import { setImmediate } from 'node:timers';
import { lazyCrashReports } from './lazyCrashReports';

const service = {
  init: jest.fn(),
  addBreadcrumb: jest.fn(),
  addEventProcessor: jest.fn(),
  captureException: jest.fn(),
  captureMessage: jest.fn(),
  setUser: jest.fn(),
};
const load = jest.fn(async () => service);

const firstScreenStands = async () => {
  jest.runAllTimers();
  await new Promise<void>(resolve => setImmediate(resolve));
};

beforeEach(() => jest.useFakeTimers());

test('without an address for crash reports, the service isn’t loaded', async () => {
  lazyCrashReports(load).captureException(new Error('lost'));
  await firstScreenStands();
  expect(load).not.toHaveBeenCalled();
});

test('an error during the start is reported as soon as the service has loaded', async () => {
  const reports = lazyCrashReports(load);
  const failure = new Error('early');
  reports.start('https://key@reports.example/1', 'production');
  reports.captureException(failure);
  expect(load).not.toHaveBeenCalled();
  await firstScreenStands();
  expect(service.captureException.mock.calls).toEqual([[failure]]);
});

test('reports don’t contain web addresses, because these can include tokens', async () => {
  lazyCrashReports(load).start('https://key@reports.example/1', 'production');
  await firstScreenStands();
  const { beforeBreadcrumb, beforeSend } = service.init.mock.calls[0][0];
  expect(beforeBreadcrumb({ category: 'fetch', data: { url: '/uploads/secret' } })).toBeNull();
  const request = { url: '/?link_type=reset_password&token=secret' };
  expect(beforeSend({ message: 'x', request })).toEqual({ message: 'x' });
});
