import { type ApolloClient, ApolloLink } from '@apollo/client';
import {
  auditTime,
  BehaviorSubject,
  filter,
  finalize,
  Subject,
  share,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { RETRY_OFFLINE_MS } from '../../../utils/delay';
import { isWholeAnswer } from '../cache/wholeAnswers';
import {
  type AnswerVersion,
  isOutdated,
  isSuperseded,
  type News,
  newsReceived,
  receiveNews,
} from './answerVersions';
import {
  ALWAYS_NEW,
  cachedAnswers,
  keyOf,
  noteCached,
  type PendingQuery,
  pendingQueries,
  queryEnded,
} from './cachedAnswers';

/**
 * After this many tries even an outdated answer is accepted, so that a user who keeps making
 * changes still sees one.
 */
const MOST_TRIES = 4;

/**
 * On a slow line, a screen would stay empty for as long as housemates go on changing something. So
 * after this time, its first answer is accepted and read once more.
 */
const LONGEST_WITHOUT_DATA_MS = 5000;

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

const queryFailed = new Subject<void>();
// A single answer can get lost while the device stays connected, and then no news would follow.
queryFailed.pipe(auditTime(RETRY_OFFLINE_MS)).subscribe(() => newsReceived.next());

type MutationExtensions = {
  age?: { number: number; news: News };
  /** The request was sent before, but its answer got lost. This is the same answer again. */
  isRepeated?: boolean;
  /** The fields for which a later choice was kept. The answer may not contain it. */
  overtaken?: readonly string[];
};

function sendMutation(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  requestsSent += 1;
  const request = requestsSent;
  const outdateEarlierAnswers = ({
    age: version,
    isRepeated,
    overtaken,
  }: MutationExtensions = {}) => {
    if (operation.getContext().isReport) return;
    lastMutation = {
      request: Math.max(lastMutation.request, request),
      number: Math.max(lastMutation.number, version?.number ?? 0),
    };
    if (!version) return;
    receiveNews(version.news);
    // Waits until the answer has been written into the cache, although it may be outdated.
    const mayBeOutdated = isRepeated || !!overtaken?.length || isSuperseded(version.news);
    if (mayBeOutdated) setTimeout(invalidateAnswers);
  };
  return forward(operation).pipe(
    tap({
      next: ({ extensions }) => outdateEarlierAnswers(extensions),
      // The change may have been saved even though its answer got lost.
      error: () => outdateEarlierAnswers(),
    }),
  );
}

/** Whether a screen waits for the first answer to this query. */
const isScreenEmpty = (client: ApolloClient, key: string) =>
  [...client.getObservableQueries()].some(
    answer => !answer.getCurrentResult().data && keyOf(answer.query, answer.variables) === key,
  );

function sendQuery(operation: ApolloLink.Operation, forward: ApolloLink.ForwardFunction) {
  const key = keyOf(operation.query, operation.variables);
  const known = pendingQueries.get(key);
  if (known) {
    if (known.request < lastMutation.request) known.resend();
    return known.answer;
  }

  const startedAt = Date.now();
  const isOverdue = () =>
    Date.now() - startedAt > LONGEST_WITHOUT_DATA_MS && isScreenEmpty(operation.client, key);
  const tries = new BehaviorSubject(1);
  const resend = () => tries.next(tries.value + 1);

  const isNewest = ({ extensions }: ApolloLink.Result) => {
    const version: AnswerVersion = extensions?.age ?? ALWAYS_NEW;
    const isOvertaken = (area: string) => pending.request < (wholeChanges.get(area) ?? 0);
    const isLate =
      pending.request < lastMutation.request ||
      version.number < lastMutation.number ||
      version.areas.some(isOvertaken);
    if ((isLate || isOutdated(version)) && tries.value < MOST_TRIES) {
      if (isLate || !isOverdue()) {
        resend();
        return false;
      }
      // Waits until the answer has been written into the cache.
      setTimeout(() => {
        cachedAnswers.delete(key);
        newsReceived.next();
      });
    }
    const isSharedList = version.areas.length > 0 && isWholeAnswer(operation.query);
    noteCached(key, version, isSharedList);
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
