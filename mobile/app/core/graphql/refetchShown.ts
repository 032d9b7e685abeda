import { logError } from '../logging/log';
import { client } from './client';

/** Asks again for an answer of the back end wherever it is on screen, with whatever arguments. */
export const refetchShown = (fieldName: string, isMeant = (_storedName: string) => true) =>
  client
    .refetchQueries({
      updateCache: cache =>
        cache.modify({
          fields: {
            [fieldName]: (known, { storeFieldName, INVALIDATE }) =>
              isMeant(storeFieldName) ? INVALIDATE : known,
          },
        }),
    })
    .catch(logError);
