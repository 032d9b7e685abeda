import { keyValueStorage } from '../storage/keyValueStorage';
import { randomUUID } from '../storage/randomUUID';

const MARK = 'SITE_STORAGE_MARK';

/** Null if no storage was ever forgotten, and undefined until that is known. */
let mark: string | null | undefined;

async function readMark() {
  const stored = mark === undefined ? await keyValueStorage.getItem(MARK) : mark;
  mark ??= stored;
  return mark;
}

/**
 * The storage of a site can only be emptied inside one of its pages. So that happens
 * before the next one opens.
 */
export async function forgetSiteStorage() {
  mark = randomUUID();
  await keyValueStorage.setItem(MARK, mark);
}

const emptyIf = (condition: string) =>
  mark
    ? `try {
         if (localStorage.getItem('${MARK}') !== '${mark}') {
           if (${condition}) {
             localStorage.clear();
             sessionStorage.clear();
           }
           localStorage.setItem('${MARK}', '${mark}');
         }
       } catch {}`
    : '';

export const forgottenStorage = {
  /** Returns a page that empties the storage of the address's site, if that may be necessary. */
  pageThatEmpties: async (address: string) =>
    (await readMark().catch(() => null))
      ? { html: `<script>${emptyIf('true')}</script>`, baseUrl: address }
      : undefined,
  /**
   * Returns a script for each page, because links lead to other sites. Android may run
   * it late, when the page's own scripts have already stored a new sign-in. Then it
   * leaves the storage alone.
   */
  emptyInPage: () => emptyIf('document.scripts.length === 0'),
};
