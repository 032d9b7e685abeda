import { keyValueStorage } from './keyValueStorage';
import { randomUUID } from './randomUUID';

const MARK = 'SITE_STORAGE_MARK';

let mark: string | null = null;
keyValueStorage.getItem(MARK).then(stored => {
  mark ??= stored;
});

/** A web view can't empty what sites have stored in it, so each site does that when it is opened next. */
export async function forgetSiteStorage() {
  mark = randomUUID();
  await keyValueStorage.setItem(MARK, mark);
}

/** To be run in each page before its own scripts. */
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
