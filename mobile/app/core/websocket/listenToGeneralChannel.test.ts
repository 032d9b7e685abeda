import { saveToken } from '../storage/records';
import { settled } from '../store/testing';
import { listenToGeneralChannel } from './listenToGeneralChannel';

test('a socket that does not open is closed before the next one; stopping closes the last', async () => {
  jest.useFakeTimers();
  await saveToken('abc');
  const sockets: {
    readyState: number;
    close: jest.Mock;
    onmessage?: (event: { data: string }) => void;
  }[] = [];
  global.WebSocket = jest.fn(() => {
    sockets.push({ readyState: 0, close: jest.fn() });
    return sockets.at(-1);
  }) as never;
  const pass = async (milliseconds: number) => {
    jest.advanceTimersByTime(milliseconds);
    await settled();
  };

  const heard = jest.fn();
  const stop = listenToGeneralChannel(heard);
  await settled();
  await pass(3000);
  expect(sockets[0].close).toHaveBeenCalled();
  await pass(3000);
  expect(sockets).toHaveLength(2);

  sockets[1].onmessage?.({ data: '{"payload_type":"plan"}' });
  await settled();
  expect(heard.mock.calls).toEqual([[{ payload_type: 'plan' }]]);

  stop();
  await pass(60_000);
  expect(sockets[1].close).toHaveBeenCalled();
  expect(sockets).toHaveLength(2);
  jest.useRealTimers();
});
