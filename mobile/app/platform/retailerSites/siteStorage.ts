import { keyValueStorage } from '../storage/keyValueStorage';
import { randomUUID } from '../storage/randomUUID';

const MARK = 'SITE_STORAGE_MARK';

let mark: string | null = null;
keyValueStorage.getItem(MARK).then(stored => {
  mark ??= stored;
});

/**
 * The storage of a site can only be emptied inside one of its pages. So the next page that opens
 * does it.
 */
export async function forgetSiteStorage() {
  mark = randomUUID();
  await keyValueStorage.setItem(MARK, mark);
}

/** Returns a script that must run in each page before the page's own scripts. */
export const emptyForgottenStorage = () =>
  mark
    ? `try {
         if (localStorage.getItem('${MARK}') !== '${mark}') {
           localStorage.clear();
           sessionStorage.clear();
           localStorage.setItem('${MARK}', '${mark}');
         }
       } catch {}`
    : '';
