import { crashReports } from '../../platform/services/crashReports';
import { logError, logMessage } from './log';

test('a report contains the state of the application, and its fields can’t be overwritten', () => {
  const sent = jest.spyOn(crashReports, 'captureMessage').mockReturnValue();
  logMessage('[Shop] import stopped', { appState: 'mine', orders: 3 });
  const [text, { s }] = sent.mock.calls[0];
  expect(text).toBe(`[Shop] import stopped: ${s}`);
  expect(JSON.parse(String(s))).toEqual({
    appState: 'active',
    orders: 3,
    appVersion: expect.any(String),
  });
});

test('logging never throws an error', () => {
  const circular: Record<string, unknown> = {};
  circular.self = circular;
  jest.spyOn(crashReports, 'captureException').mockImplementation(() => {
    throw new Error('no memory left');
  });
  expect(() => {
    logMessage('circular', circular);
    logError(undefined);
  }).not.toThrow();
});
