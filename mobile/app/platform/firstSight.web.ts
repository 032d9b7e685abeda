import type { FirstSight } from './firstSight.types';
import { painted } from './painted';

const SESSION = 'session';
const PAGE = 'lastPage';
const MOST_CHARACTERS = 1_000_000;
const PRESS_ENDS_MS = 50;

type Page = {
  /** Whose it is; null while nobody is signed in. */
  session: string | null;
  build: string;
  width: number;
  /** The toolkit's style sheets by their ids; it goes on with them where they are. */
  styles: [id: string, rules: string][];
  html: string;
};

// A bundle's name changes with its contents, and other styles may belong to another bundle.
const build = Array.from(document.scripts, ({ src }) => src).join();
const root = () => document.getElementById('root') as HTMLElement;

/** The present session of this browser; another tab may have begun a new one since. */
let ownSession = localStorage.getItem(SESSION);
let lastPage: HTMLElement | undefined;
let isTouched = false;
let pressed: Element | undefined;

const storedPage = (): Page | null => JSON.parse(localStorage.getItem(PAGE) ?? 'null');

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
    // The click comes after the finger has left, and would be lost with what lies under it.
    setTimeout(() => {
      isTouched = false;
    }, PRESS_ENDS_MS);
  };
  lastPage.onclick = ({ target }) => {
    pressed = (target as Element).closest(PRESSABLE) ?? undefined;
  };
  document.body.append(lastPage);
  root().ariaHidden = 'true';
}

const PRESSABLE = 'input, [role], [tabindex]';

const nameOf = (element: Element) =>
  element.ariaLabel ?? element.getAttribute('placeholder') ?? element.textContent;

const allLike = (element: Element, page: Element) =>
  [...page.querySelectorAll(PRESSABLE)].filter(other => nameOf(other) === nameOf(element));

/** Does to the real page what the user did to the last one. */
function repeatOnRealPage(page: HTMLElement) {
  const inRealPage = (element: Element) =>
    allLike(element, root())[allLike(element, page).indexOf(element)];

  const focused = document.activeElement;
  if (focused instanceof HTMLInputElement && page.contains(focused)) {
    (inRealPage(focused) as HTMLElement | undefined)?.focus();
    // The only way in which the toolkit hears of it as of typing.
    if (focused.value) document.execCommand('insertText', false, focused.value);
  } else if (pressed) {
    (inRealPage(pressed) as HTMLElement | undefined)?.click();
  }
}

/** The page without what somebody typed: screens that it doesn't show are in it too, some with a password. */
function pageWithoutTyping() {
  // Belongs to no window, so that the copy loads no pictures.
  const page = document.implementation.createHTMLDocument().importNode(root(), true);
  for (const field of page.querySelectorAll('input, textarea')) {
    field.removeAttribute('value');
    field.textContent = '';
  }
  return page.innerHTML;
}

export const firstSight: FirstSight = {
  show: goOn => {
    const page = storedPage();
    const isCurrent = page?.session === ownSession && page.build === build;
    if (!isCurrent) localStorage.removeItem(PAGE);
    if (!isCurrent || page.width !== window.innerWidth) return goOn();
    draw(page);
    painted().then(goOn);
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
  keepPage: () => {
    if (ownSession !== localStorage.getItem(SESSION) || lastPage) return;
    const styles = Array.from(
      document.querySelectorAll<HTMLStyleElement>('style[id]'),
      ({ id, sheet }): [string, string] => [
        id,
        Array.from(sheet?.cssRules ?? [], ({ cssText }) => cssText).join('\n'),
      ],
    );
    const html = pageWithoutTyping();
    const page: Page = { session: ownSession, build, width: window.innerWidth, styles, html };
    const text = JSON.stringify(page);
    if (text.length < MOST_CHARACTERS) localStorage.setItem(PAGE, text);
  },
  openSession: () => {
    ownSession = localStorage.getItem(SESSION) ?? `${Math.random()}`;
    localStorage.setItem(SESSION, ownSession);
  },
  // What is on screen now belongs to the session that ends: `ownSession` keeps it from being kept.
  closeSession: () => {
    localStorage.removeItem(SESSION);
    localStorage.removeItem(PAGE);
  },
  isSignedOut: () => !ownSession,
};
