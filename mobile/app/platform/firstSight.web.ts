import type { FirstSight } from './firstSight.types';
import { painted } from './painted';

const SESSION = 'session';
const PAGE = 'lastPage';
const MOST_CHARACTERS = 1_000_000;

type Page = {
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
let pressed: Element | undefined;

const storedPage = (): Page | undefined => JSON.parse(localStorage.getItem(PAGE) ?? 'null');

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
function pressAgain(element: Element, page: Element) {
  const real = allLike(element, root())[allLike(element, page).indexOf(element)];
  if (!(real instanceof HTMLElement)) return;
  if (!(element instanceof HTMLInputElement)) return real.click();
  real.focus();
  // The only way in which the toolkit hears of it as of typing.
  if (element.value) document.execCommand('insertText', false, element.value);
}

export const firstSight: FirstSight = {
  show: goOn => {
    const page = ownSession ? storedPage() : undefined;
    if (page?.build !== build || page.width !== window.innerWidth) return goOn();
    draw(page);
    painted().then(goOn);
  },
  end: () => {
    const page = lastPage;
    if (!page) return;
    lastPage = undefined;
    root().ariaHidden = null;
    if (pressed) pressAgain(pressed, page);
    page.remove();
  },
  keepPage: () => {
    if (!ownSession || ownSession !== localStorage.getItem(SESSION) || lastPage) return;
    const styles = Array.from(
      document.querySelectorAll<HTMLStyleElement>('style[id]'),
      ({ id, sheet }): [string, string] => [
        id,
        Array.from(sheet?.cssRules ?? [], ({ cssText }) => cssText).join('\n'),
      ],
    );
    const html = root().innerHTML;
    const page = JSON.stringify({ build, width: window.innerWidth, styles, html } satisfies Page);
    if (page.length < MOST_CHARACTERS) localStorage.setItem(PAGE, page);
  },
  openSession: () => {
    ownSession = localStorage.getItem(SESSION) ?? `${Math.random()}`;
    localStorage.setItem(SESSION, ownSession);
  },
  closeSession: () => {
    localStorage.removeItem(SESSION);
    localStorage.removeItem(PAGE);
  },
  isSignedOut: () => !ownSession,
};
