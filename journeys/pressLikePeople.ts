import type { Locator, Page } from 'playwright-core';

/** The application takes two presses within 200 ms for a double tap. */
const BETWEEN_PRESSES_MS = 200;

const lastPresses = new WeakMap<Page, number>();
let pressesLikePeople = false;

/** Makes every `click()` wait as long as people need at least to see what the last press has opened. */
export function pressLikePeople(page: Page) {
  if (pressesLikePeople) return;
  pressesLikePeople = true;
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  const { click } = locators;
  locators.click = async function (this: Locator, options) {
    const sinceLast = Date.now() - (lastPresses.get(this.page()) ?? 0);
    await this.page().waitForTimeout(Math.max(0, BETWEEN_PRESSES_MS - sinceLast));
    await click.call(this, options);
    lastPresses.set(this.page(), Date.now());
  };
}
