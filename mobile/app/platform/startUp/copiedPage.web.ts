import { afterPaint } from '../screen/afterPaint';

export const PRESS_ENDS_MS = 50;
const PATIENCE_MS = 10_000;
const PRESSABLE = 'input, [role], [tabindex]';

export const realPage = () => document.getElementById('root') as HTMLElement;

/**
 * Returns the element's label without numbers, because the number of items may have changed since.
 */
const nameOf = (element: Element) =>
  (element.ariaLabel ?? element.getAttribute('placeholder') ?? element.textContent).replace(
    /\d+( ITEMS?)?/g,
    '',
  );

const allNamed = (name: string, page: Element) =>
  [...page.querySelectorAll<HTMLElement>(PRESSABLE)].filter(other => nameOf(other) === name);

/** The screens of other tabs are hidden, but also exist. */
const isShown = (element: Element) => element.getClientRects().length > 0;

/** Waits for something that may appear later than the rest of the page. */
async function found<T>(find: () => T | undefined, isOver = () => false) {
  const end = performance.now() + PATIENCE_MS;
  while (!find() && !isOver() && performance.now() < end) await afterPaint();
  return isOver() ? undefined : find();
}

/** The copies of the pages of the tabs, by the texts of the tabs. */
export type TabPages = { [tab: string]: string | undefined };

/**
 * Covers the application with a copy of its last page while it loads. Afterwards, it repeats on the
 * real page what the user has scrolled, typed, ticked or pressed on the copy.
 */
export class CopiedPage {
  isTouched = false;
  private readonly copy = document.createElement('div');
  private readonly tabPages: TabPages;
  private openedTab?: string;
  private pressed?: Element;
  private readonly ticked = new Set<Element>();
  private readonly scrolled = new Set<Element>();

  constructor(html: string, tabPages: TabPages) {
    const { copy } = this;
    this.tabPages = tabPages;
    copy.id = 'lastPage';
    copy.innerHTML = html;
    copy.onpointerdown = () => {
      this.isTouched = true;
    };
    copy.onpointerup = copy.onpointercancel = () => {
      // The click event follows after the finger is lifted. It would be lost if the page were removed
      // before.
      setTimeout(() => {
        this.isTouched = false;
      }, PRESS_ENDS_MS);
    };
    copy.onclick = ({ target }) => this.press((target as Element).closest(PRESSABLE) ?? undefined);
    const noteScrolled = ({ target }: Event) => this.scrolled.add(target as Element);
    copy.addEventListener('scroll', noteScrolled, { capture: true });
    document.body.append(copy);
    realPage().ariaHidden = 'true';
  }

  private press(element?: Element) {
    const tabPage = element?.role === 'tab' && this.tabPages[nameOf(element)];
    if (element?.role === 'checkbox') {
      element.ariaChecked = `${element.ariaChecked !== 'true'}`;
      this.ticked.add(element);
    } else if (element && tabPage) {
      this.openedTab = nameOf(element);
      this.copy.innerHTML = tabPage;
      this.pressed = undefined;
      this.ticked.clear();
      this.scrolled.clear();
    } else {
      this.pressed = element;
    }
  }

  /** Returns whether the button with this text was pressed, and forgets that press. */
  takePressOn(text: string) {
    if (this.openedTab === text) {
      this.openedTab = undefined;
      return true;
    }
    // The caller would open another screen at once, but what was scrolled has to be drawn first.
    if (!this.pressed || this.scrolled.size > 0 || nameOf(this.pressed) !== text) return false;
    this.pressed = undefined;
    return true;
  }

  /**
   * Opens the tab that the copy shows if the application has begun with another one. Returns false
   * if it hasn't.
   */
  openTab() {
    const [tab] = this.openedTab ? allNamed(this.openedTab, realPage()) : [];
    this.openedTab = undefined;
    tab?.click();
    return !!tab;
  }

  remove() {
    realPage().ariaHidden = null;
    this.scrollRealPage();
    for (const box of this.ticked) this.tickRealPage(box);
    this.pressOnRealPage();
    this.copy.remove();
  }

  /** Lists have no names, but the copy of a list has the same CSS classes. */
  private scrollRealPage() {
    for (const list of this.scrolled) {
      const shownIn = (page: Element) =>
        [...page.getElementsByClassName(list.className)].filter(isShown);
      const real = shownIn(realPage())[shownIn(this.copy).indexOf(list)];
      // React Native Web replaces the element's own `scrollTo`.
      if (real) Object.assign(real, { scrollLeft: list.scrollLeft, scrollTop: list.scrollTop });
    }
  }

  private async tickRealPage({ ariaLabel, ariaChecked }: Element) {
    const boxes = () => [...realPage().querySelectorAll<HTMLElement>('[role=checkbox]')];
    const real = await found(() => boxes().find(box => box.ariaLabel === ariaLabel));
    if (real && real.ariaChecked !== ariaChecked) real.click();
  }

  private async pressOnRealPage() {
    const { activeElement } = document;
    const isTyping = activeElement instanceof HTMLInputElement && this.copy.contains(activeElement);
    const wanted = isTyping ? activeElement : this.pressed;
    if (!wanted) return;
    const name = nameOf(wanted);
    const place = allNamed(name, this.copy).indexOf(wanted as HTMLElement);

    // If the user presses something else first, the old press no longer counts.
    let isOver = false;
    const giveUp = () => {
      isOver = true;
    };
    window.addEventListener('pointerdown', giveUp, { capture: true, once: true });
    const real = await found(
      () =>
        allNamed(name, realPage())
          .slice(0, place + 1)
          .at(-1),
      () => isOver,
    );
    if (!real) return;
    if (!isTyping) return real.click();
    real.focus();
    // React Native Web only notices text that is entered like this.
    if (activeElement.value) document.execCommand('insertText', false, activeElement.value);
  }
}
