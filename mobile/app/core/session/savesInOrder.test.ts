import {
  saveAfterPause,
  saveInOrder,
  saveUnlessUndone,
  sendDelayedSaves,
  sendPendingSaves,
} from './savesInOrder';

const settle = () => new Promise(resolve => setTimeout(resolve));

test('changes of one thing wait for each other, also after a failure; others go their own way', async () => {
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

test('of a burst only the last press is sent, and what is changed next does not lose it', async () => {
  const sent: string[] = [];
  const send = (name: string) => async () => sent.push(name);
  const replaced = saveAfterPause(['milk'], send('two'), 10_000);
  saveAfterPause(['milk'], send('three'), 10_000);
  await expect(replaced).resolves.toBeUndefined();
  await saveInOrder(['milk'], send('frozen'));
  expect(sent).toEqual(['three', 'frozen']);
});

test('what can be undone is sent before a later change, and then no longer undone', async () => {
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

test('an answer that the log-out has cut off holds up nothing afterwards', async () => {
  saveInOrder(['milk'], () => new Promise(() => {}));
  sendPendingSaves();
  await expect(saveInOrder(['milk'], async () => 'saved')).resolves.toBe('saved');
  await expect(sendPendingSaves()).resolves.toEqual([]);
});

test('when the application may end, no change waits for the answer to an earlier one', async () => {
  const sent: string[] = [];
  const send = (name: string) => () => {
    sent.push(name);
    return new Promise(() => {});
  };
  saveInOrder(['butter'], send('one'));
  saveInOrder(['butter'], send('two'));
  saveAfterPause(['butter'], send('three'), 10_000);
  sendDelayedSaves();
  await settle();
  expect(sent).toEqual(['one', 'two', 'three']);
});
