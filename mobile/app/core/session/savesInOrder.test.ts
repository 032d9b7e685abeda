import { sendPendingSaves } from './pendingSaves';
import { saveAfterPause, saveInOrder } from './savesInOrder';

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

test('a later change replaces one that still waits', async () => {
  const save = jest.fn();
  const waiting = saveAfterPause(['milk'], save, 10);
  await saveInOrder(['milk'], async () => 'removed');
  await expect(waiting).resolves.toBeUndefined();
  expect(save).not.toHaveBeenCalled();
});

test('an answer that the log-out has cut off holds up nothing afterwards', async () => {
  saveInOrder(['milk'], () => new Promise(() => {}));
  sendPendingSaves();
  await expect(saveInOrder(['milk'], async () => 'saved')).resolves.toBe('saved');
  await expect(sendPendingSaves()).resolves.toEqual([]);
});
