import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { getReviewsState, keepUnsentReview } from '../../reviews/unsentReviews';
import { login, logUserOut, sessionExpired } from '../actions/sessionActions';
import { client } from '../graphql/client';
import { saveToken } from '../storage/sessionToken';
import { statePersistor } from '../store/appStore';
import { configureStore } from '../store/configureStore';
import { settled } from '../store/testing';
import { knowRosa, rosa } from '../user/testing';
import { unsentWorkFlow } from './unsentWork';

const review = { rating: 4, review: 'Long and witty' };
const list = '{"unsent":["candles"]}';

test.each([
  ['she signs in again', rosa.id, true, review, list],
  ['the cached data were lost before', rosa.id, false, review, list],
  ['somebody else signs in', '2', true, undefined, null],
])(
  'what was unsent when the session expired comes back only for its user: %s',
  async (_, id, isCached, found, foundList) => {
    const store = configureStore([unsentWorkFlow]);
    knowRosa();
    store.dispatch(login());
    await settled();
    store.dispatch(keepUnsentReview('soup', review));
    // The list's feature isn't open.
    await keyValueStorage.setItem('listChanges', list);
    saveToken(`.${btoa(JSON.stringify({ sub: rosa.id }))}.`);
    if (!isCached) await client.clearStore();
    store.dispatch(sessionExpired());
    await settled();
    store.dispatch(logUserOut());
    await statePersistor.purge();

    knowRosa({ id });
    store.dispatch(login());
    await settled();
    expect(getReviewsState(store.getState()).unsent.soup).toEqual(found);
    expect(await keyValueStorage.getItem('listChanges')).toBe(foundList);
  },
);
