/*
 * Checks when a query's answer is accepted, requested again or taken for outdated, as mutations,
 * news and restarts come in between. The mocked `fetch` leaves each request open in `sent`, so a
 * test decides in which order answers arrive and which change number and areas they carry. An
 * index in `sent` is thus the place in the sending order, and the length of `sent` shows whether a
 * query was repeated. The tests share one client, whose data is cleared before each of them.
 */
import { gql } from '@apollo/client';
import { take } from 'rxjs';
import { type AppStore, setAppStore } from '../../../store/appStore';
import { client, forgetServerData, persistor } from '../requests/client';
import { refreshIfOutdated } from '../requests/refreshIfOutdated';
import { changeOfList } from '../requests/shownChange';
import { lastKnownChange, newsReceived, receiveNews } from './answerVersions';
import { isUpToDate } from './cachedAnswers';
import { noteWholeChange } from './newestAnswers';

setAppStore({ getState: () => ({ authProps: { loggedIn: true } }) } as unknown as AppStore, {
  purge: async () => {},
  whenRestored: async () => {},
  whenWorkIsStored: async () => {},
  forgetWork: async () => {},
});

type Request = {
  operationName: string;
  answer: (data: object, age?: object, others?: object) => Promise<void>;
};

/** The requests in the order in which they were sent. Each waits until the test answers it. */
let sent: Request[] = [];

const settled = () => new Promise(setImmediate);

jest.spyOn(globalThis, 'fetch').mockImplementation(
  (_, options) =>
    new Promise((resolve, reject) => {
      // A repeated query gives up its earlier request through `switchMap`. The mock rejects on
      // abort, as a real `fetch` does.
      options?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      const { operationName } = JSON.parse(String(options?.body));
      // `age` and `others` end up side by side in the extensions, where the links look for them.
      // The wait afterwards lets the links handle the answer, including any request that they send
      // because of it.
      const answer = async (data: object, age?: object, others?: object) => {
        resolve(new Response(JSON.stringify({ data, extensions: { age, ...others } })));
        await settled();
      };
      sent.push({ operationName, answer });
    }),
);

beforeEach(async () => {
  await forgetServerData();
  sent = [];
});

const PERSON = gql`query person { person { id name } }`;
const MEAL = gql`query meal { meal { id cook { id name } } }`;
const RENAME = gql`mutation rename { rename { id name } }`;

const ann = (name: string) => ({ __typename: 'Person', id: '1', name });
/**
 * `network-only` skips the cache, so each call reaches the links. An answer without an `age`
 * counts as `ALWAYS_NEW`, so its change number can't make it late, only its place among the
 * requests can.
 */
const ask = (query = PERSON) => client.query({ query, fetchPolicy: 'network-only' });
const rename = () => client.mutate({ mutation: RENAME });
const knownName = () =>
  client.readQuery<{ person: { name: string } }>({ query: PERSON })?.person.name;

test('an answer from before a change is requested again, and later callers wait for the new one', async () => {
  const early = ask();
  const change = rename();
  await settled();
  await sent[1].answer({ rename: ann('Anna') });
  await change;
  // The first query is still pending but was sent before the answered mutation, so this call makes
  // `sendQuery` send it again and joins its answer.
  const late = ask();
  await settled();
  expect(sent.map(({ operationName }) => operationName)).toEqual(['person', 'rename', 'person']);

  // The resend has already replaced this request, so its answer must not reach the cache.
  await sent[0].answer({ person: ann('Ann') });
  expect(knownName()).toBeUndefined();
  await sent[2].answer({ person: ann('Anna') });
  for (const { data } of await Promise.all([early, late])) {
    expect(data).toEqual({ person: ann('Anna') });
  }
  expect(sent).toHaveLength(3);
});

test('outdated answers are recognised by their change numbers, even if another query has brought the new one', async () => {
  const meal = ask(MEAL);
  const change = rename();
  await settled();
  const news = { householdId: '5', changes: { household: 11 } };
  await sent[1].answer({ rename: ann('Anna') }, { number: 12, news });
  await change;
  // The query was sent after the change, but the back end read its data before another change.
  const person = ask();
  await settled();
  receiveNews({ householdId: '5', changes: { household: 14 } });
  // The request was sent after the mutation, and 13 is above its number 12, so the answer isn't
  // late. It is outdated because the news has told of change 14 in its area.
  await sent[2].answer({ person: ann('Anna') }, { number: 13, areas: ['household'] });
  // Here the areas are empty and the news can't tell. The answer is late because its request
  // preceded the mutation, and also because 10 is below 12.
  await sent[0].answer(
    { meal: { __typename: 'Meal', id: '2', cook: ann('Ann') } },
    { number: 10, areas: [] },
  );
  expect(sent.slice(3).map(({ operationName }) => operationName)).toEqual(['person', 'meal']);

  await sent[3].answer({ person: ann('Annabel') }, { number: 14, areas: ['household'] });
  const cook = { __typename: 'Meal', id: '2', cook: ann('Annabel') };
  await sent[4].answer({ meal: cook }, { number: 14, areas: [] });
  expect((await person).data).toEqual({ person: ann('Annabel') });
  expect((await meal).data).toEqual({ meal: cook });
  expect(sent).toHaveLength(5);
});

test('an answer is requested again if it may lack what a message has told meanwhile', async () => {
  const [food, other] = [ask(), ask(MEAL)];
  await settled();
  noteWholeChange('pantry');
  // No mutation came in between, so this call only joins the pending query. The repetition starts
  // when the first answer arrives.
  const again = ask();
  await settled();
  await sent[0].answer({ person: ann('Ann') }, { number: 30, areas: ['pantry'] });
  const meal = { __typename: 'Meal', id: '2', cook: null };
  // This request is just as old, but the whole change was in 'pantry' and not in 'plans', so its
  // answer is accepted.
  await sent[1].answer({ meal }, { number: 30, areas: ['plans'] });
  await other;
  expect(sent.slice(2).map(({ operationName }) => operationName)).toEqual(['person']);
  await sent[2].answer({ person: ann('Anna') }, { number: 31, areas: ['pantry'] });
  for (const { data } of await Promise.all([food, again])) {
    expect(data).toEqual({ person: ann('Anna') });
  }
});

const LIST = gql`query list { shoppingList }`;
const knowList = async () => {
  const list = ask(LIST);
  await settled();
  await sent[0].answer({ shoppingList: ['milk'] }, { number: 20, areas: ['list'] });
  await list;
};

test.each([
  ['on a slow line, an empty screen shows the first answer, and then the newest', 6000, ['milk']],
  ['on a fast line, an empty screen only shows the newest answer', 100, undefined],
])('%s', async (_, tookMs, shownFirst) => {
  const screen = client.watchQuery<{ shoppingList: string[] }>({ query: LIST });
  const shown = () => screen.getCurrentResult().data?.shoppingList;
  const closing = screen.subscribe(() => {});
  const reading = newsReceived.subscribe(() => refreshIfOutdated(screen));
  await settled();
  const now = Date.now();
  receiveNews({ householdId: '5', changes: { list: 52 } });
  // `sendQuery` measures the wait with `Date.now`. 6000 ms exceed `LONGEST_WITHOUT_DATA_MS`, so
  // the outdated answer is shown once; after 100 ms it is dropped and the query sent again at
  // once.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now + tookMs);
  await sent[0].answer({ shoppingList: ['milk'] }, { number: 51, areas: ['list'] });
  clock.mockRestore();
  expect(shown()).toEqual(shownFirst);
  // An accepted outdated answer is only forgotten in a timeout, whose news then makes the screen
  // read the list again.
  await new Promise(resolve => setTimeout(resolve));
  await settled();
  await sent[1].answer({ shoppingList: ['bread'] }, { number: 52, areas: ['list'] });
  await new Promise(resolve => setTimeout(resolve));
  expect(shown()).toEqual(['bread']);
  expect(sent).toHaveLength(2);
  reading.unsubscribe();
  closing.unsubscribe();
});

// The list was read at change 20 and the mutation reports 20 too, so by number it stays up to date
// in all three cases. Only the extensions make the difference.
test.each([
  ['outdates nothing', {}, true],
  ['that was repeated is outdated', { isRepeated: true }, false],
  ['that others have overtaken may lack their choice', { overtaken: ['name'] }, false],
])('an answer to a change %s', async (_, extensions, isStillUpToDate) => {
  await knowList();
  const change = rename();
  await settled();
  const news = { householdId: '5', changes: { list: 20 } };
  await sent[1].answer({ rename: ann('Anna') }, { number: 20, news }, extensions);
  await change;
  // `invalidateAnswers` runs in a timeout, after the answer has been written into the cache.
  await new Promise(resolve => setTimeout(resolve));
  expect(isUpToDate(LIST)).toBe(isStillUpToDate);
});

test('a list that was read after a change is read again when the expected change is stored', async () => {
  await knowList();
  // The subscription is made before `store()`, so the news that follows it can't be missed.
  const refreshed = new Promise(resolve => newsReceived.pipe(take(1)).subscribe(resolve));
  changeOfList(LIST, list => list).store();
  await refreshed;
  expect(isUpToDate(LIST)).toBe(false);
});

test('the answer to an own change doesn’t hide what others have changed before it', () => {
  receiveNews({ householdId: '5', changes: { list: 40, pantry: 40 } });
  // Without a connection, a housemate has changed the pantry, and the user the list.
  receiveNews({ householdId: '5', changes: { list: 42, pantry: 40 } });
  // Change 41 is below the 42 already known for the list, but it is still news, because numbers
  // are compared within their own area.
  expect(receiveNews({ householdId: '5', changes: { list: 42, pantry: 41 } })).toEqual(['pantry']);
  expect(lastKnownChange('pantry')).toBe(41);
});

test('simultaneous requests for the same share one answer, and reports don’t outdate it', async () => {
  const asked = [ask(), ask()];
  // `isReport` keeps `lastMutation` as it is. Otherwise the answer to the query, which was sent
  // earlier, would count as late and a third request would follow.
  const report = client.mutate({ mutation: RENAME, context: { isReport: true } });
  await settled();
  await sent[1].answer({ rename: null });
  await report;
  await sent[0].answer({ person: ann('Ann') });
  await Promise.all(asked);
  expect(sent).toHaveLength(2);
});

test.each([
  [
    'has not changed',
    () => receiveNews({ householdId: '5', changes: { list: 20, carts: 30 } }),
    true,
  ],
  ['has changed', () => receiveNews({ householdId: '5', changes: { list: 21 } }), false],
  ['may have changed, as no news come', () => jest.advanceTimersByTime(5000), false],
])('after a restart, a list that %s', async (_, hear, isStillUpToDate) => {
  // `settled` needs the real `setImmediate`, or it would wait for a fake clock.
  jest.useFakeTimers({
    advanceTimers: true,
    doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'],
  });
  const restart = async () => {
    await persistor.persist();
    await forgetServerData();
    await persistor.restore();
  };
  receiveNews({ householdId: '5', changes: { list: 20 } });
  const [list, person] = [ask(LIST), ask()];
  await settled();
  // Both answers carry the same age, so it is the `isWholeAnswer` check that lets only the list be
  // stored with its version.
  const age = { number: 20, areas: ['list'] };
  await sent[0].answer({ shoppingList: ['milk'] }, age);
  await sent[1].answer({ person: ann('Ann') }, age);
  await Promise.all([list, person]);

  await restart();
  expect(isUpToDate(LIST)).toBe(true);
  // The user's own data can change on another device without any news.
  expect(isUpToDate(PERSON)).toBe(false);
  hear();
  expect(isUpToDate(LIST)).toBe(isStillUpToDate);

  // The stored `listReadOn` is now yesterday, so `restoreVersions` leaves the list out whatever
  // its number.
  jest.setSystemTime(Date.now() + 24 * 60 * 60 * 1000);
  await restart();
  expect(isUpToDate(LIST)).toBe(false);
  jest.useRealTimers();
});
