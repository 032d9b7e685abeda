import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Caller } from '../limits/callers.ts';
import { askFrom, newGuest, signIn } from '../testing/testing.ts';
import { takeTurn } from './turns.ts';

/** Unknown words take longest, and each search has others. */
const unknownWords = (search: number) =>
  [...'bcdfghklmnprst'].map(letter => `${letter}arolo${search}`).join(' ');
const searches = Array.from(
  { length: 40 },
  (_, search) =>
    `search${search}: allProducts(searchTerm: "${unknownWords(search)}") { edges { node { id } } }`,
).join(' ');

test('whoever asks for a lot waits longer, and not everybody else', async () => {
  const [nora, guest] = [await signIn('Nora'), await newGuest()];
  const answered: string[] = [];
  const ask = async (who: string, address: string, token: string, query: string) => {
    const { errors } = await askFrom(address)(token, query);
    assert.equal(errors, undefined);
    answered.push(who);
  };
  const greedy = Array.from({ length: 5 }, () =>
    ask('guest', '198.51.100.1', guest, `{ ${searches} }`),
  );
  const ordinary = async () => {
    for (let screen = 0; screen < 3; screen++)
      await ask('Nora', '203.0.113.1', nora, '{ me { id } }');
  };
  await Promise.all([...greedy, ordinary()]);
  assert.deepEqual(answered.slice(0, 3), ['Nora', 'Nora', 'Nora']);
});

test('requests that wait for photos keep no place from their neighbours', async () => {
  const from = (id: number): Caller => ({ user: { id }, callerAddress: '198.51.100.9' });
  const waiting = [];
  for (let id = 1; id <= 10; id++) {
    const turn = await takeTurn(from(id));
    await turn.next();
    waiting.push(turn);
  }
  const neighbour = await takeTurn(from(11));
  for (const turn of [...waiting, neighbour]) turn.end();
});

test('who has asked for more than many newcomers isn’t left without a turn', async () => {
  const work = async (caller: Caller, milliseconds: number) => {
    const turn = await takeTurn(caller);
    const end = performance.now() + milliseconds;
    while (performance.now() < end);
    turn.end();
  };
  const regular: Caller = { user: { id: 1 }, callerAddress: '198.51.100.1' };
  await work(regular, 300);
  let isAnswered = false;
  let turnsOfNewcomers = 0;
  const newcomers = Array.from({ length: 30 }, async (_, number) => {
    while (!isAnswered && turnsOfNewcomers < 300) {
      await work({ user: null, callerAddress: `203.0.113.${number}` }, 20);
      turnsOfNewcomers += 1;
    }
  });
  await work(regular, 1);
  isAnswered = true;
  await Promise.all(newcomers);
  assert.ok(turnsOfNewcomers < 100, `${turnsOfNewcomers} others came first`);
});
