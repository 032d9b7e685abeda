import type { FirstSight } from './firstSight.types';
import { painted } from './painted';

const SESSION = 'session';
const PAGE = 'lastPage';
const MOST_CHARACTERS = 1_000_000;
const PRESS_ENDS_MS = 50;
const PATIENCE_MS = 10_000;

type Page = {
  /** The session that the page belongs to; null if nobody was signed in. */
  session: string | null;
  build: string;
  width: number;
  /**
   * The style sheets of react-native-web by their ids. It finds them in the page and continues to
   * use them.
   */
  styles: [id: string, rules: string][];
  html: string;
};

// The names of the scripts change with their contents. A page of another build could need other
// styles, so it isn't used.
const build = Array.from(document.scripts, ({ src }) => src).join();
const root = () => document.getElementById('root') as HTMLElement;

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
let lastPage: HTMLElement | undefined;
let isTouched = false;
let pressed: Element | undefined;
const scrolled = new Set<Element>();

const storedPage = (): Page | null => JSON.parse(stored(PAGE) ?? 'null');

function draw({ styles, html }: Page) {
  for (const [id, rules] of styles) {
    const style = document.createElement('style');
    style.id = id;
    style.textContent = rules;
    document.head.prepend(style);
  }
  lastPage = document.createElement('div');
  lastPage.id = PAGE;
  lastPage.innerHTML = html;
  lastPage.onpointerdown = () => {
    isTouched = true;
  };
  lastPage.onpointerup = lastPage.onpointercancel = () => {
    // The click event follows after the finger is lifted. It would be lost if the page were removed
    // before.
    setTimeout(() => {
      isTouched = false;
    }, PRESS_ENDS_MS);
  };
  lastPage.onclick = ({ target }) => {
    pressed = (target as Element).closest(PRESSABLE) ?? undefined;
  };
  const noteScrolled = ({ target }: Event) => scrolled.add(target as Element);
  lastPage.addEventListener('scroll', noteScrolled, { capture: true });
  document.body.append(lastPage);
  root().ariaHidden = 'true';
}

const PRESSABLE = 'input, [role], [tabindex]';

/**
 * Returns the element's label without numbers, because the number of items may have changed since.
 */
const nameOf = (element: Element) =>
  (element.ariaLabel ?? element.getAttribute('placeholder') ?? element.textContent).replace(
    /\d+( ITEMS?)?/g,
    '',
  );

const allLike = (element: Element, page: Element) =>
  [...page.querySelectorAll(PRESSABLE)].filter(other => nameOf(other) === nameOf(element));

function inRealPage(element: Element, page: Element) {
  const found = allLike(element, root());
  return found[Math.min(allLike(element, page).indexOf(element), found.length - 1)];
}

/** Lists have no names, but the copy of a list has the same CSS classes. */
function scrollRealPage(page: Element) {
  for (const list of scrolled) {
    const place = [...page.getElementsByClassName(list.className)].indexOf(list);
    const real = root().getElementsByClassName(list.className)[place];
    // React Native Web replaces the element's own `scrollTo`.
    if (real) Object.assign(real, { scrollLeft: list.scrollLeft, scrollTop: list.scrollTop });
  }
}

/** Repeats on the real page what the user has scrolled, typed or pressed on the copy. */
async function repeatOnRealPage(page: HTMLElement) {
  scrollRealPage(page);
  const { activeElement } = document;
  const isTyping = activeElement instanceof HTMLInputElement && page.contains(activeElement);
  const wanted = isTyping ? activeElement : pressed;
  pressed = undefined;
  if (!wanted) return;

  // The element may appear later than the rest of the page. If the user presses something else
  // first, the old press no longer counts.
  let isOver = false;
  const giveUp = () => {
    isOver = true;
  };
  window.addEventListener('pointerdown', giveUp, { capture: true, once: true });
  setTimeout(giveUp, PATIENCE_MS);
  while (!inRealPage(wanted, page) && !isOver) await painted();
  if (isOver) return;

  const real = inRealPage(wanted, page) as HTMLElement;
  if (!isTyping) return real.click();
  real.focus();
  // React Native Web only notices text that is entered like this.
  if (activeElement.value) document.execCommand('insertText', false, activeElement.value);
}

/**
 * Returns what is in sight, without typed text: it may contain a password, even on a screen that
 * isn't visible.
 */
function pageToKeep() {
  // This document isn't shown in a window, so the copied elements don't load their pictures.
  const page = document.implementation.createHTMLDocument().importNode(root(), true);
  for (const field of page.querySelectorAll('input, textarea')) {
    field.removeAttribute('value');
    field.textContent = '';
  }
  const copies = [...page.querySelectorAll('*')];
  for (const [place, element] of root().querySelectorAll('*').entries()) {
    const { left, top } = element.getBoundingClientRect();
    if (left >= window.innerWidth || top >= window.innerHeight) copies[place].remove();
  }
  // It covers a new screen for a moment only, but would stay in the copy and take all presses.
  for (const cover of page.querySelectorAll('[data-testid=second-tap]')) cover.remove();
  return page.innerHTML;
}

export const firstSight: FirstSight = {
  show: goOn => {
    const page = storedPage();
    const isCurrent = page?.session === ownSession && page.build === build;
    if (!isCurrent) storage?.removeItem(PAGE);
    const fits = isCurrent && page.width === window.innerWidth;
    // Reading the scripts keeps a slow phone busy, so the rest follows in a task of its own.
    setTimeout(() => {
      if (!fits) return goOn();
      draw(page);
      painted().then(goOn);
    }, 0);
  },
  end: () => {
    const page = lastPage;
    if (!page) return;
    if (isTouched) return void setTimeout(firstSight.end, PRESS_ENDS_MS);
    lastPage = undefined;
    root().ariaHidden = null;
    repeatOnRealPage(page);
    page.remove();
  },
  takePressOn: text => {
    // The caller would open another screen at once, but what was scrolled has to be drawn first.
    if (!pressed || scrolled.size > 0 || nameOf(pressed) !== text) return false;
    pressed = undefined;
    return true;
  },
  keepPage: () => {
    if (ownSession !== stored(SESSION) || lastPage) return;
    const styles = Array.from(
      document.querySelectorAll<HTMLStyleElement>('style[id]'),
      ({ id, sheet }): [string, string] => [
        id,
        Array.from(sheet?.cssRules ?? [], ({ cssText }) => cssText).join('\n'),
      ],
    );
    const html = pageToKeep();
    const page: Page = { session: ownSession, build, width: window.innerWidth, styles, html };
    const text = JSON.stringify(page);
    if (text.length < MOST_CHARACTERS) storage?.setItem(PAGE, text);
  },
  openSession: () => {
    ownSession = stored(SESSION) ?? `${Math.random()}`;
    storage?.setItem(SESSION, ownSession);
  },
  // The present page belongs to the ending session. `ownSession` keeps its old value, so that
  // `keepPage` doesn't store the page again.
  closeSession: () => {
    storage?.removeItem(SESSION);
    storage?.removeItem(PAGE);
  },
  isSignedOut: () => !ownSession,
};
