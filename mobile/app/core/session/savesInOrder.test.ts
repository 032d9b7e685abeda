import { saveInOrder, saveUnlessUndone, sendDelayedSaves, sendPendingSaves } from './savesInOrder';

const settle = () => new Promise(resolve => setTimeout(resolve));

test('changes of the same record are sent one after the other, even after a failure, and others at once', async () => {
  const sent: string[] = [];
  let fail = () => {};
  const first = saveInOrder(
    ['milk', 'eggs'],
    () =>
      new Promise((_, reject) => {
        fail = () => reject(new Error('offline'));
      }),
  );
  const send = (name: string) => async () => sent.push(name);
  saveInOrder(['milk'], send('milk'));
  saveInOrder(['bread'], send('bread'));
  await settle();
  expect(sent).toEqual(['bread']);

  fail();
  await expect(first).rejects.toThrow('offline');
  await settle();
  expect(sent).toEqual(['bread', 'milk']);
});

test('a change can be undone until it is sent', async () => {
  const send = jest.fn(async () => {});
  expect(saveUnlessUndone(send, 10_000)()).toBe(true);
  const undo = saveUnlessUndone(send, 10_000);
  sendDelayedSaves();
  expect(undo()).toBe(false);
  expect(send).toHaveBeenCalledTimes(1);
});

test('a request that was interrupted by signing out doesn’t block later ones', async () => {
  saveInOrder(['milk'], () => new Promise(() => {}));
  sendPendingSaves();
  await expect(saveInOrder(['milk'], async () => 'saved')).resolves.toBe('saved');
  await expect(sendPendingSaves()).resolves.toEqual([]);
});

test('all waiting changes are sent at once when the application may end', async () => {
  const sent: string[] = [];
  const send = (name: string) => () => {
    sent.push(name);
    return new Promise(() => {});
  };
  saveInOrder(['butter'], send('one'));
  saveInOrder(['butter'], send('two'));
  saveUnlessUndone(send('three'), 10_000);
  sendDelayedSaves();
  // Not later: when a session expires, the unsent changes are read from the storage right after.
  expect(sent).toEqual(['one', 'three', 'two']);
});
