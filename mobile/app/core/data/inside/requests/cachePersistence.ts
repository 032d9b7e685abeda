import { ApolloLink, type InMemoryCache, type NormalizedCacheObject } from '@apollo/client';
import { debounceTime, filter, finalize, Subject, throttle, timer } from 'rxjs';
import { appState } from '../../../../platform/services/appState';
import { nextTurn } from '../../../../platform/startUp/workInSlices';
import { cacheCopy } from '../../../../platform/storage/cacheCopy';
import { logError } from '../../../logging/log';
import { stringifyInChunks } from '../../../storage/stringifyInChunks';
import { appStore } from '../../../store/appStore';
import { FORM_OF_COPY, updateCopy } from '../cache/earlierCopies';
import { inOrderOfUse } from '../cache/usedAnswers';
import { restoreVersions, versionsToStore } from '../upToDate/cachedAnswers';

const MAX_STORED_CHARACTERS = 100_000_000;

/** The cache is at rest when nothing has been answered for this long. */
const REST_MS = 2000;
/**
 * After a copy, the next one waits this many times as long as it took. Most take some milliseconds.
 */
const PAUSE_PER_COPY = 50;
const LONGEST_PAUSE_MS = 30_000;

/**
 * The session token is stored in secure storage only. It becomes null here, since a missing field
 * would make the cached user incomplete.
 */
function withoutToken(records: NormalizedCacheObject) {
  return Object.fromEntries(
    Object.entries(records).map(([id, record]) => [
      id,
      record?.token ? { ...record, token: null } : record,
    ]),
  );
}

/**
 * Without a user there is nothing to store. But perhaps their session can't be read just now: then
 * the last copy must stay. At the start, the store doesn't know the session yet.
 */
const isSignedIn = () => !!appStore.getState().authProps?.loggedIn;

export function persistCache(cache: InMemoryCache) {
  /** Counts what was begun, because the text of an outdated copy may be ready late. */
  let latest = 0;

  const purge = () => {
    latest += 1;
    return cacheCopy.remove();
  };

  const persist = async () => {
    latest += 1;
    const own = latest;
    const copy = await stringifyInChunks({
      ...withoutToken(inOrderOfUse(cache.extract())),
      answerVersions: versionsToStore(),
      form: FORM_OF_COPY,
    });
    if (own !== latest) return;
    const length = copy.reduce((sum, piece) => sum + piece.length, 0);
    await (length > MAX_STORED_CHARACTERS ? cacheCopy.remove() : cacheCopy.write(copy));
  };

  const restore = async () => {
    const copy = await cacheCopy.read();
    if (!copy) return;
    await nextTurn();
    const { answerVersions, form, ...records } = JSON.parse(copy);
    cache.restore(form === FORM_OF_COPY ? records : updateCopy(records));
    // Copies of earlier versions have none.
    if (answerVersions) restoreVersions(answerVersions);
  };

  const persistSilently = () => persist().catch(logError);
  appState.onChange(state => {
    if (state === 'background' && isSignedIn()) persistSilently();
  });

  const answered = new Subject<void>();
  const noteAnswers = new ApolloLink((operation, forward) =>
    forward(operation).pipe(finalize(() => answered.next())),
  );

  /**
   * Also stores the cache while the application is open, since what is written while a page closes
   * is often lost. Returns the function that ends this.
   */
  const persistAtRest = () => {
    let pauseMs = 0;
    const rests = answered.pipe(
      filter(isSignedIn),
      debounceTime(REST_MS),
      throttle(() => timer(pauseMs), { leading: true, trailing: true }),
    );
    const subscription = rests.subscribe(async () => {
      const begin = Date.now();
      await persistSilently();
      pauseMs = Math.min((Date.now() - begin) * PAUSE_PER_COPY, LONGEST_PAUSE_MS);
    });
    return () => subscription.unsubscribe();
  };

  return { persist, purge, restore, noteAnswers, persistAtRest };
}
