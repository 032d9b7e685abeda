import type { ApolloLink, OperationVariables } from '@apollo/client';
import { canonicalStringify, print } from '@apollo/client/utilities';
import type { DocumentNode } from 'graphql';
import { filter, merge, type Observable, Subject, startWith, take } from 'rxjs';
import { identifyingArguments } from '../cache/identifyingArguments';
import {
  type AnswerVersion,
  forgetNews,
  hasReceivedNews,
  householdChanged,
  isOutdated,
  newsReceived,
  newsToStore,
  restoreNews,
} from './answerVersions';
import { restoreServerTime, type StoredServerTime, serverTimeToStore } from './serverTime';

export type PendingQuery = {
  request: number;
  sentAt: number;
  resend: () => void;
  answer: Observable<ApolloLink.Result>;
};

/** For answers without a version, such as those from before the sign-in. */
export const ALWAYS_NEW: AnswerVersion = { number: Number.POSITIVE_INFINITY, areas: [] };

export const pendingQueries = new Map<string, PendingQuery>();

type CachedAnswer = {
  version: AnswerVersion;
  /** The day on which a shared list of the household was read. Other answers have none. */
  listReadOn?: string;
};

export const cachedAnswers = new Map<string, CachedAnswer>();

// The answers were about the household that the user has left.
householdChanged.subscribe(() => cachedAnswers.clear());

const today = () => new Date().toDateString();

export const noteCached = (key: string, version: AnswerVersion, isSharedList: boolean) =>
  cachedAnswers.set(key, { version, listReadOn: isSharedList ? today() : undefined });

/** Identifies a query with those variables on which its answer depends. */
export const keyOf = (query: DocumentNode, variables: OperationVariables) =>
  print(query) +
  canonicalStringify({ ...identifyingArguments(variables), endCursor: variables.endCursor });

/** Whether the cached answer to this query is up to date, or is already being refreshed. */
export function isUpToDate(query: DocumentNode, variables: OperationVariables = {}) {
  const key = keyOf(query, variables);
  const cached = cachedAnswers.get(key);
  return pendingQueries.has(key) || (cached !== undefined && !isOutdated(cached.version));
}

export const queryEnded = new Subject<void>();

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

/** The back end sends its news as soon as the device is connected. */
const NEWS_ARRIVE_MS = 5000;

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
