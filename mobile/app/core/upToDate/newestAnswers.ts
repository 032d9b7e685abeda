import { ApolloLink, type OperationVariables } from '@apollo/client';
import { canonicalStringify, print } from '@apollo/client/utilities';
import type { DocumentNode } from 'graphql';
import {
  auditTime,
  BehaviorSubject,
  filter,
  finalize,
  merge,
  type Observable,
  Subject,
  share,
  startWith,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { identifyingArguments } from '../cache/identifyingArguments';
import { isWholeAnswer } from '../cache/wholeAnswers';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import {
  type AnswerVersion,
  forgetNews,
  hasReceivedNews,
  householdChanged,
  isOutdated,
  isSuperseded,
  type News,
  newsReceived,
  newsToStore,
  receiveNews,
  restoreNews,
} from './answerVersions';
import { restoreServerTime, type StoredServerTime, serverTimeToStore } from './serverTime';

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
let lastMutation = { request: 0, number: 0 };

/** By area: the place among the requests at which the last message with a whole change arrived. */
const wholeChanges = new Map<string, number>();

/**
 * The message about this change contains all of it, so the lists on screen stay up to date. But the
 * answers under way may have been read before it.
 */
export function noteWholeChange(area: string) {
  requestsSent += 1;
  wholeChanges.set(area, requestsSent);
}

type PendingQuery = {
  request: number;
  sentAt: number;
  resend: () => void;
  answer: Observable<ApolloLink.Result>;
};

/** For answers without a version, such as those from before the sign-in. */
const ALWAYS_NEW: AnswerVersion = { number: Number.POSITIVE_INFINITY, areas: [] };

const pendingQueries = new Map<string, PendingQuery>();

type CachedAnswer = {
  version: AnswerVersion;
  /** The day on which a shared list of the household was read. Other answers have none. */
  listReadOn?: string;
};

const cachedAnswers = new Map<string, CachedAnswer>();

// The answers were about the household that the user has left.
householdChanged.subscribe(() => cachedAnswers.clear());

/** Identifies a query with those variables on which its answer depends. */
const keyOf = (query: DocumentNode, variables: OperationVariables) =>
  print(query) +
  canonicalStringify({ ...identifyingArguments(variables), endCursor: variables.endCursor });

/** Whether the cached answer to this query is up to date, or is already being refreshed. */
export function isUpToDate(query: DocumentNode, variables: OperationVariables = {}) {
  const key = keyOf(query, variables);
  const cached = cachedAnswers.get(key);
  return pendingQueries.has(key) || (cached !== undefined && !isOutdated(cached.version));
}

const queryEnded = new Subject<void>();

/**
 * Emits once, as soon as the cached answer is known to include the latest changes of the household.
 * After a start, it may still be that of the last run. Expects the query in the form in which the
 * client sends it.
 */
export const whenUpToDate = (query: DocumentNode, variables?: OperationVariables) =>
  merge(newsReceived, queryEnded).pipe(
    startWith(undefined),
    filter(
      () =>
        hasReceivedNews() &&
        !pendingQueries.has(keyOf(query, variables ?? {})) &&
        isUpToDate(query, variables),
    ),
    take(1),
  );

export function forgetAnswers() {
  pendingQueries.clear();
  cachedAnswers.clear();
  forgetNews();
}

const STUCK_AFTER_MS = 5000;

/**
 * Call this when a lost connection is back. A request from before may never be answered, and the
 * system only gives it up after minutes.
 */
export function resendStuckQueries() {
  for (const { sentAt, resend } of pendingQueries.values()) {
    if (Date.now() - sentAt > STUCK_AFTER_MS) resend();
  }
}

/** Reads everything on screen again. */
export function invalidateAnswers() {
  cachedAnswers.clear();
  newsReceived.next();
}

/**
 * Call this when a list was changed in the cache as the back end will probably change it. Usually
 * it is read again, because the change is news. But the news may have come before the answer to the
 * change, or the back end has found nothing to change: then this reads the list again.
 */
export function confirmList(printedQuery: string) {
  const confirmed = [...cachedAnswers].filter(
    ([key, { version }]) =>
      key.startsWith(printedQuery) &&
      version !== ALWAYS_NEW &&
      !isOutdated(version) &&
      !pendingQueries.has(key),
  );
  for (const [key] of confirmed) cachedAnswers.delete(key);
  // The cache is still being changed.
  if (confirmed.length > 0) setTimeout(() => newsReceived.next());
}

const queryFailed = new Subject<void>();
// A single answer can get lost while the device stays connected, and then no news would follow.
queryFailed.pipe(auditTime(RETRY_OFFLINE_MS)).subscribe(() => newsReceived.next());

/** The back end sends its news as soon as the device is connected. */
const NEWS_ARRIVE_MS = 5000;

const today = () => new Date().toDateString();

type StoredVersions = ReturnType<typeof newsToStore> & {
  serverTime?: StoredServerTime;
  lists: readonly (CachedAnswer & { key: string })[];
};

/**
 * The versions of the household's shared lists, which are stored together with the cache. At the
 * next start, only the lists that have changed since are read again.
 */
export const versionsToStore = (): StoredVersions => ({
  ...newsToStore(),
  serverTime: serverTimeToStore(),
  lists: [...cachedAnswers].flatMap(([key, answer]) =>
    answer.listReadOn ? { key, ...answer } : [],
  ),
});

export function restoreVersions({ serverTime, lists, ...news }: StoredVersions) {
  restoreServerTime(serverTime);
  if (!news.householdId) return;
  restoreNews(news);
  for (const { key, ...answer } of lists) {
    // With a new day, food expires and plans move on without any change.
    if (answer.listReadOn === today()) cachedAnswers.set(key, answer);
  }
  setTimeout(() => {
    if (hasReceivedNews()) return;
    for (const { key } of lists) cachedAnswers.delete(key);
    newsReceived.next();
  }, NEWS_ARRIVE_MS);
}

type MutationExtensions = {
  age?: { number: number; news: News };
  /** The request was sent before, but its answer got lost. This is the same answer again. */
  isRepeated?: boolean;
};

function sendMutation(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  requestsSent += 1;
  const request = requestsSent;
  const outdateEarlierAnswers = ({ age: version, isRepeated }: MutationExtensions = {}) => {
    if (operation.getContext().isReport) return;
    lastMutation = {
      request: Math.max(lastMutation.request, request),
      number: Math.max(lastMutation.number, version?.number ?? 0),
    };
    if (!version) return;
    receiveNews(version.news);
    // Waits until the answer has been written into the cache, although it may be outdated.
    if (isRepeated || isSuperseded(version.news)) setTimeout(invalidateAnswers);
  };
  return forward(operation).pipe(
    tap({
      next: ({ extensions }) => outdateEarlierAnswers(extensions),
      // The change may have been saved even though its answer got lost.
      error: () => outdateEarlierAnswers(),
    }),
  );
}

function sendQuery(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  const key = keyOf(operation.query, operation.variables);
  const known = pendingQueries.get(key);
  if (known) {
    if (known.request < lastMutation.request) known.resend();
    return known.answer;
  }

  const tries = new BehaviorSubject(1);
  const resend = () => tries.next(tries.value + 1);

  const isNewest = ({ extensions }: ApolloLink.Result) => {
    const version: AnswerVersion = extensions?.age ?? ALWAYS_NEW;
    const isOvertaken = (area: string) => pending.request < (wholeChanges.get(area) ?? 0);
    const isLate =
      pending.request < lastMutation.request ||
      version.number < lastMutation.number ||
      isOutdated(version) ||
      version.areas.some(isOvertaken);
    if (isLate && tries.value < MOST_TRIES) {
      resend();
      return false;
    }
    const isSharedList = version.areas.length > 0 && isWholeAnswer(operation.query);
    cachedAnswers.set(key, { version, listReadOn: isSharedList ? today() : undefined });
    return true;
  };
  const pending: PendingQuery = {
    request: 0,
    sentAt: 0,
    resend,
    answer: tries.pipe(
      switchMap(() => {
        requestsSent += 1;
        pending.request = requestsSent;
        pending.sentAt = Date.now();
        return forward(operation);
      }),
      filter(isNewest),
      take(1),
      tap({ error: () => queryFailed.next() }),
      finalize(() => {
        if (pendingQueries.get(key) === pending) pendingQueries.delete(key);
        // Waits until the answer has been written into the cache.
        setTimeout(() => queryEnded.next());
      }),
      share(),
    ),
  };
  pendingQueries.set(key, pending);
  return pending.answer;
}

/**
 * Keeps an answer that was read before a change from overwriting that change: the query is sent
 * again, and everybody who waits for it gets the newer answer. After a `report`, no query is
 * repeated, because it changes nothing on any screen.
 */
export const newestAnswers = new ApolloLink((operation, forward) =>
  operation.operationType === 'query'
    ? sendQuery(operation, forward)
    : sendMutation(operation, forward),
);
