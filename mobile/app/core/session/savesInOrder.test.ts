import {
  saveAfterPause,
  saveInOrder,
  saveUnlessUndone,
  sendDelayedSaves,
  sendPendingSaves,
} from './savesInOrder';

const settle = () => new Promise(resolve => setTimeout(resolve));

test('changes of the same thing are sent one after the other, even after a failure, and others at once', async () => {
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

test('of many quick changes only the last is sent, and a later change doesn’t replace it', async () => {
  const sent: string[] = [];
  const send = (name: string) => async () => sent.push(name);
  const replaced = saveAfterPause(['milk'], send('two'), 10_000);
  saveAfterPause(['milk'], send('three'), 10_000);
  await expect(replaced).resolves.toBeUndefined();
  await saveInOrder(['milk'], send('frozen'));
  expect(sent).toEqual(['three', 'frozen']);
});

test('a change that can be undone is sent before a later one, and can’t be undone after that', async () => {
  const sent: string[] = [];
  const remove = () => saveInOrder(['milk'], async () => sent.push('removed'));
  const undo = saveUnlessUndone(['milk'], remove, 10_000);
  await saveInOrder(['milk'], async () => sent.push('back in stock'));
  expect(undo()).toBe(false);
  expect(sent).toEqual(['removed', 'back in stock']);

  expect(saveUnlessUndone(['milk'], remove, 10_000)()).toBe(true);
  await saveInOrder(['milk'], async () => sent.push('frozen'));
  expect(sent).toEqual(['removed', 'back in stock', 'frozen']);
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
  saveAfterPause(['butter'], send('three'), 10_000);
  sendDelayedSaves();
  // Not later: when a session expires, the unsent changes are read from the storage right after.
  expect(sent).toEqual(['one', 'two', 'three']);
});
