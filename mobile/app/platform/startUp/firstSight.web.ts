import { afterPaint } from '../screen/afterPaint';
import { CopiedPage, PRESS_ENDS_MS, realPage, type TabPages } from './copiedPage.web';
import type { FirstSight } from './firstSight.types';

const SESSION = 'session';
const PAGES = 'lastPage';
const MOST_CHARACTERS = 1_000_000;
const TAB_OPENS_MS = 3000;

type Pages = {
  /** The session that the pages belong to; null if nobody was signed in. */
  session: string | null;
  build: string;
  width: number;
  /**
   * The style sheets of react-native-web by their ids. It finds them in the page and continues to
   * use them.
   */
  styles: [id: string, rules: string][];
  start?: string;
  tabs: TabPages;
};

// The names of the scripts change with their contents. A page of another build could need other
// styles, so it isn't used.
const build = Array.from(document.scripts, ({ src }) => src).join();

/** Undefined if the user's settings forbid sites to store data. */
const storage = (() => {
  try {
    return window.localStorage;
  } catch {
    return undefined;
  }
})();
const stored = (key: string) => storage?.getItem(key) ?? null;

/** The session of this tab. Another tab may have started a new one since. */
let ownSession = stored(SESSION);
let copy: CopiedPage | undefined;
/** Their styles are in the present style sheets, so that further pages can be added. */
let pages: Pages | undefined;

const isUsable = (kept?: Pages | null): kept is Pages =>
  kept?.session === ownSession && kept.build === build && kept.width === window.innerWidth;

function draw({ styles, tabs }: Pages, start: string) {
  for (const [id, rules] of styles) {
    const style = document.createElement('style');
    style.id = id;
    style.textContent = rules;
    document.head.prepend(style);
  }
  copy = new CopiedPage(start, tabs);
}

/**
 * Returns what is in sight, and below it as much again if `isForScrolling`. Typed text is left out:
 * it may contain a password, even on a screen that isn't visible.
 */
function presentPage(isForScrolling: boolean) {
  // This document isn't shown in a window, so the copied elements don't load their pictures.
  const page = document.implementation.createHTMLDocument().importNode(realPage(), true);
  for (const field of page.querySelectorAll('input, textarea')) {
    field.removeAttribute('value');
    field.textContent = '';
  }
  const bottom = window.innerHeight * (isForScrolling ? 2 : 1);
  const copies = [...page.querySelectorAll('*')];
  for (const [place, element] of realPage().querySelectorAll('*').entries()) {
    const { left, top } = element.getBoundingClientRect();
    if (left >= window.innerWidth || top >= bottom) copies[place].remove();
  }
  // It covers a new screen for a moment only, but would stay in the copy and take all presses.
  for (const cover of page.querySelectorAll('[data-testid=second-tap]')) cover.remove();
  return page.innerHTML;
}

const isInSight = (selector: string) =>
  [...realPage().querySelectorAll(selector)].some(element => {
    const { height, top } = element.getBoundingClientRect();
    return height > 0 && top < window.innerHeight;
  });

export const firstSight: FirstSight = {
  show: goOn => {
    const kept: Pages | null = JSON.parse(stored(PAGES) ?? 'null');
    if (kept?.session !== ownSession || kept.build !== build) storage?.removeItem(PAGES);
    // Reading the scripts keeps a slow phone busy, so the rest follows in a task of its own.
    setTimeout(() => {
      if (!isUsable(kept) || !kept.start) return goOn();
      pages = kept;
      draw(kept, kept.start);
      afterPaint().then(goOn);
    }, 0);
  },
  end: () => {
    if (!copy) return;
    if (copy.isTouched) return void setTimeout(firstSight.end, PRESS_ENDS_MS);
    // This is called again when the tab's screen has rendered. If the tab was open already, nothing
    // would call it.
    if (copy.openTab()) return void setTimeout(firstSight.end, TAB_OPENS_MS);
    copy.remove();
    copy = undefined;
  },
  takePressOn: text => copy?.takePressOn(text) ?? false,
  keepPage: tab => {
    if (ownSession !== stored(SESSION) || copy) return;
    // A sheet that is just closing would stay in the copy.
    if (isInSight('[aria-label=Loading], [role=dialog]')) return;
    const styles = Array.from(
      document.querySelectorAll<HTMLStyleElement>('style[id]'),
      ({ id, sheet }): [string, string] => [
        id,
        Array.from(sheet?.cssRules ?? [], ({ cssText }) => cssText).join('\n'),
      ],
    );
    const { start, tabs } = isUsable(pages) ? pages : { start: undefined, tabs: {} };
    const page = presentPage(!!tab);
    pages = {
      session: ownSession,
      build,
      width: window.innerWidth,
      styles,
      ...(tab ? { start, tabs: { ...tabs, [tab]: page } } : { start: page, tabs }),
    };
    const text = JSON.stringify(pages);
    if (text.length < MOST_CHARACTERS) storage?.setItem(PAGES, text);
  },
  openSession: () => {
    ownSession = stored(SESSION) ?? `${Math.random()}`;
    storage?.setItem(SESSION, ownSession);
  },
  // The present page belongs to the ending session. `ownSession` keeps its old value, so that
  // `keepPage` doesn't store the page again.
  closeSession: () => {
    storage?.removeItem(SESSION);
    storage?.removeItem(PAGES);
  },
  isSignedOut: () => !ownSession,
};
