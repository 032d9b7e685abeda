import { ApolloLink, type OperationVariables } from '@apollo/client';
import { canonicalStringify, print } from '@apollo/client/utilities';
import type { DocumentNode } from 'graphql';
import {
  auditTime,
  BehaviorSubject,
  filter,
  finalize,
  type Observable,
  Subject,
  share,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import {
  type Age,
  changesHeard,
  forgetNews,
  getHeardAt,
  getOwnHousehold,
  hasHeardNews,
  hearNews,
  householdChanged,
  isOutdated,
  type News,
  restoreHeardAt,
  restoreOwnHousehold,
} from './answerVersions';
import { identifyingArguments } from './identifyingArguments';
import { restoreServerTime, type StoredServerTime, serverTimeToStore } from './serverTime';
import { isWholeAnswer } from './wholeAnswers';

/**
 * After this many tries even an outdated answer is accepted, so that a user who keeps making
 * changes still sees one.
 */
const MOST_TRIES = 4;

let requestsSent = 0;

/**
 * The latest mutation of this device that was answered: its place among the requests, and its
 * change number.
 */
let lastChange = { request: 0, number: 0 };

/** By area: the place among the requests at which this device last heard of a whole change. */
const wholeChanges = new Map<string, number>();

/**
 * The message about this change contains all of it, so the lists on screen stay up to date. But the
 * answers under way may have been read before it.
 */
export function noteWholeChange(area: string) {
  requestsSent += 1;
  wholeChanges.set(area, requestsSent);
}

type Reading = {
  request: number;
  sentAt: number;
  askAgain: () => void;
  answer: Observable<ApolloLink.Result>;
};

/**
 * For answers without an age, such as those from before the sign-in: they never become outdated.
 */
const TIMELESS: Age = { number: Number.POSITIVE_INFINITY, areas: [] };

const underWay = new Map<string, Reading>();
const ages = new Map<string, Age>();
/** The day on which each of the household's shared lists was read. */
const listsReadOn = new Map<string, string>();

// The answers were about the household that the user has left.
householdChanged.subscribe(() => ages.clear());

const nameOf = (query: DocumentNode, variables: OperationVariables) =>
  print(query) +
  canonicalStringify({ ...identifyingArguments(variables), endCursor: variables.endCursor });

/** Whether the cached answer to this query is up to date, or is already being refreshed. */
export function isUpToDate(query: DocumentNode, variables: OperationVariables = {}) {
  const question = nameOf(query, variables);
  const age = ages.get(question);
  return underWay.has(question) || (age !== undefined && !isOutdated(age));
}

export function forgetAnswers() {
  underWay.clear();
  ages.clear();
  listsReadOn.clear();
  forgetNews();
}

const STUCK_AFTER_MS = 5000;

/**
 * Call this when a lost connection is back. A request from before may never be answered, and the
 * system only gives it up after minutes.
 */
export function repeatStuckReadings() {
  for (const { sentAt, askAgain } of underWay.values()) {
    if (Date.now() - sentAt > STUCK_AFTER_MS) askAgain();
  }
}

/** Reads everything on screen again. */
export function invalidateAnswers() {
  ages.clear();
  changesHeard.next();
}

const readingFailed = new Subject<void>();
// A single answer can get lost while the device stays connected, and then no news would follow.
readingFailed.pipe(auditTime(RETRY_OFFLINE_MS)).subscribe(() => changesHeard.next());

/** The back end sends its news as soon as the device is connected. */
const NEWS_COME_MS = 5000;

const today = () => new Date().toDateString();

type StoredAge = { question: string; age: Age; readOn: string };
type StoredAges = {
  serverTime?: StoredServerTime;
  householdId?: string;
  heardAt?: number;
  lists: StoredAge[];
};

/**
 * The ages of the household's shared lists, which are stored together with the cache. At the next
 * start, only the lists that have changed since are read again.
 */
export const agesToStore = (): StoredAges => ({
  serverTime: serverTimeToStore(),
  householdId: getOwnHousehold(),
  heardAt: getHeardAt(),
  lists: [...ages].flatMap(([question, age]) => {
    const readOn = listsReadOn.get(question);
    return readOn ? { question, age, readOn } : [];
  }),
});

export function restoreAges({ serverTime, householdId, heardAt, lists }: StoredAges) {
  restoreServerTime(serverTime);
  if (!householdId) return;
  restoreHeardAt(heardAt);
  restoreOwnHousehold(householdId);
  for (const { question, age, readOn } of lists) {
    // With a new day, food expires and plans move on without any change.
    if (readOn !== today()) continue;
    ages.set(question, age);
    listsReadOn.set(question, readOn);
  }
  setTimeout(() => {
    if (hasHeardNews()) return;
    for (const { question } of lists) ages.delete(question);
    changesHeard.next();
  }, NEWS_COME_MS);
}

function sendChange(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  requestsSent += 1;
  const request = requestsSent;
  const outdateEarlierAnswers = (age?: { number: number; news: News }) => {
    if (operation.getContext().isReport) return;
    lastChange = {
      request: Math.max(lastChange.request, request),
      number: Math.max(lastChange.number, age?.number ?? 0),
    };
    if (age) hearNews(age.news);
  };
  return forward(operation).pipe(
    tap({
      next: ({ extensions }) => outdateEarlierAnswers(extensions?.age),
      // The change may have been saved even though its answer got lost.
      error: () => outdateEarlierAnswers(),
    }),
  );
}

function read(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  const question = nameOf(operation.query, operation.variables);
  const known = underWay.get(question);
  if (known) {
    if (known.request < lastChange.request) known.askAgain();
    return known.answer;
  }

  const tries = new BehaviorSubject(1);
  const askAgain = () => tries.next(tries.value + 1);

  const isNewest = ({ extensions }: ApolloLink.Result) => {
    const age: Age | undefined = extensions?.age;
    const isOvertaken = (area: string) => reading.request < (wholeChanges.get(area) ?? 0);
    const isLate =
      reading.request < lastChange.request ||
      (age && (age.number < lastChange.number || isOutdated(age) || age.areas.some(isOvertaken)));
    if (isLate && tries.value < MOST_TRIES) {
      askAgain();
      return false;
    }
    ages.set(question, age ?? TIMELESS);
    if (age?.areas.length && isWholeAnswer(operation.query)) listsReadOn.set(question, today());
    return true;
  };
  const reading: Reading = {
    request: 0,
    sentAt: 0,
    askAgain,
    answer: tries.pipe(
      switchMap(() => {
        requestsSent += 1;
        reading.request = requestsSent;
        reading.sentAt = Date.now();
        return forward(operation);
      }),
      filter(isNewest),
      take(1),
      tap({ error: () => readingFailed.next() }),
      finalize(() => {
        if (underWay.get(question) === reading) underWay.delete(question);
      }),
      share(),
    ),
  };
  underWay.set(question, reading);
  return reading.answer;
}

/**
 * Keeps an answer that was read before a change from overwriting that change: the query is sent
 * again, and everybody who waits for it gets the newer answer. A mutation that changes nothing on
 * any screen, such as a report about the device, sets `context: { isReport: true }`, and then no
 * query is repeated.
 */
export const newestAnswers = new ApolloLink((operation, forward) =>
  operation.operationType === 'query' ? read(operation, forward) : sendChange(operation, forward),
);
