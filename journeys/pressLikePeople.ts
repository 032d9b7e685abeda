import type { Locator, Page } from 'playwright-core';

/** The application takes two presses in the same place within 200 ms for a double tap. */
const BETWEEN_PRESSES_MS = 200;

const lastPresses = new WeakMap<Page, number>();
let pressesLikePeople = false;

/** Makes every press wait as long as people need at least to see what the last one has opened. */
export function pressLikePeople(page: Page) {
  if (pressesLikePeople) return;
  pressesLikePeople = true;
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  for (const kind of ['click', 'dblclick'] as const) {
    const press = locators[kind];
    locators[kind] = async function (this: Locator, options) {
      const sinceLast = Date.now() - (lastPresses.get(this.page()) ?? 0);
      await this.page().waitForTimeout(Math.max(0, BETWEEN_PRESSES_MS - sinceLast));
      await press.call(this, options);
      lastPresses.set(this.page(), Date.now());
    };
  }
}
