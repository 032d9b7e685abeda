import assert from 'node:assert/strict';
import { fileURLToPath } from 'node:url';
import type { Locator, Page, Request } from 'playwright-core';
import { slowdown } from '../.ci/machine.mjs';

/**
 * Returns the visible element of the open screen, because the screens below it stay in the page.
 */
const uppermost = (found: Locator) => found.filter({ visible: true }).last();

export const shown = (page: Page, text: string) => uppermost(page.getByText(text, { exact: true }));

export const labelled = (page: Page, label: string) =>
  uppermost(page.getByLabel(label, { exact: true }));

/** Returns a button of a counter in a list, whose label also says what is counted. */
export const counter = (page: Page | Locator, action: 'Less' | 'More' | 'Remove') =>
  uppermost(page.getByLabel(new RegExp(`^${action} `)));

export const tap = (page: Page, text: string) => shown(page, text).click();

/** Returns a category in the pantry's list. Its label also contains the number of items. */
export const categoryRow = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}( \\d+ ITEMS?)?$`) });

/** Returns a product in a list of the pantry, with its buttons. */
export const purchaseRow = (page: Page, name: string) =>
  page
    .locator('div')
    .filter({ hasText: new RegExp(`${name}.*REMOVE`) })
    .last();

export const goBack = (page: Page) => labelled(page, 'Back').click();

const MOUSE = { x: 180, y: 400 };

/** Returns whether the list under the mouse can't be scrolled any further in this direction. */
const isAtEnd = (page: Page, distance: number) =>
  page.evaluate(
    ({ x, y, distance }) => {
      let list = document.elementFromPoint(x, y);
      const scrolls = (element: Element) =>
        element.scrollHeight > element.clientHeight &&
        /auto|scroll/.test(getComputedStyle(element).overflowY);
      while (list && !scrolls(list)) list = list.parentElement;
      if (!list) return false;
      const { scrollTop, scrollHeight, clientHeight } = list;
      return distance > 0 ? scrollTop + clientHeight >= scrollHeight - 1 : scrollTop <= 0;
    },
    { ...MOUSE, distance },
  );

/**
 * Scrolls down and up again until `found` is in sight, because long lists only render the
 * rows that are near. A new row can appear in a wrong place for a moment, so it has to be
 * seen twice in the same.
 */
export async function scrollTo(page: Page, found: Locator) {
  const height = page.viewportSize()?.height ?? 0;
  let distance = 400;
  let formerY: number | undefined;
  await page.mouse.move(MOUSE.x, MOUSE.y);
  await until(async () => {
    const isThere = (await found.count()) > 0;
    const place = isThere ? await found.boundingBox({ timeout: 500 }).catch(() => null) : null;
    const isAtRest = place?.y === formerY;
    formerY = place?.y;
    if (place && place.y >= 0 && place.y < height) return isAtRest;
    if (place) distance = place.y < 0 ? -400 : 400;
    else if (await isAtEnd(page, distance)) distance = -distance;
    await page.mouse.wheel(0, distance);
    return false;
  }, `${found} can't be scrolled to`);
}

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** Returns a row of the shopping list, also in a sheet that shows the list. */
export const listRow = (page: Page, name: string) =>
  uppermost(page.getByRole('checkbox', { name, exact: true }));

/**
 * Opens the field for a new item. The button returns when somebody scrolls up, which a sheet that
 * is still closing prevents.
 */
export async function writeListItem(page: Page) {
  const add = labelled(page, 'Add to shopping list').or(shown(page, 'Add an item')).first();
  await page.mouse.move(MOUSE.x, MOUSE.y);
  await until(async () => {
    await page.mouse.wheel(0, -100);
    return add.click({ trial: true, timeout: 500 }).then(
      () => true,
      () => false,
    );
  }, 'The button for a new item doesn’t return');
  await add.click();
  await tap(page, 'Write a list item');
  return page.getByRole('textbox', { name: 'What would you like to add?' });
}

export async function openShoppingList(page: Page) {
  await openTab(page, 'SHOP');
  await listRow(page, 'Whole milk').waitFor();
  return page;
}

export async function searchRecipes(page: Page, text: string) {
  await openTab(page, 'COOK');
  await page.getByPlaceholder('Search all recipes').filter({ visible: true }).fill(text);
  await page.keyboard.press('Enter');
}

/** Opens a recipe by searching for it among all recipes. */
export async function openRecipe(page: Page, title: string) {
  await searchRecipes(page, title);
  await page.getByRole('button', { name: title, exact: true }).first().click();
  await page.getByRole('tab', { name: 'Directions' }).waitFor();
}

export async function openMyRecipes(page: Page) {
  await openTab(page, 'COOK');
  await page.getByRole('tab', { name: 'MY RECIPES' }).filter({ visible: true }).click();
}

export async function openRecipeImport(page: Page) {
  await openMyRecipes(page);
  await tap(page, 'Add new recipe');
  await tap(page, 'Import a recipe from the web');
}

/** In the sheet that `openRecipeImport` opens. People see what they have written before they send it. */
export async function importRecipeFrom(page: Page, address: string) {
  const field = page.getByPlaceholder('Paste recipe URL here');
  await field.fill(address);
  await shown(page, 'CLEAR URL').waitFor({ state: 'hidden' });
  await shown(page, 'Import recipe').waitFor();
  // The field loses the focus a moment after the last Enter.
  await field.press('Enter');
}

/** Chooses one of the back end's pictures after pressing a button that asks for a file. */
export async function choosePicture(page: Page, button: string, picture: string) {
  const chooser = page.waitForEvent('filechooser');
  await tap(page, button);
  const path = new URL(`../backend/static/${picture}`, import.meta.url);
  await (await chooser).setFiles(fileURLToPath(path));
}

/** Adds a photo to a form. `button` is the text on its button. */
export async function addPhoto(page: Page, button: RegExp, picture: string) {
  await page.getByText(button).filter({ visible: true }).click();
  await choosePicture(page, 'Library', picture);
  await page.getByText('Library').waitFor({ state: 'hidden' });
}

type Point = { x: number; y: number };

/** Waits until the element has come to rest: a screen may still be opening around it. */
export async function placeAtRest(found: Locator) {
  await found.click({ trial: true });
  return found.boundingBox();
}

export async function middleOf(found: Locator) {
  const { x, y, width, height } = (await found.boundingBox()) ?? assert.fail('It is not there');
  return { x: x + width / 2, y: y + height / 2 };
}

export async function drag(page: Page, from: Point, to: Point) {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // A press only becomes a drag after a moment.
  await page.waitForTimeout(100);
  await page.mouse.move(to.x, to.y, { steps: 20 });
  await page.mouse.up();
}

type Finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: Point[]) => Promise<unknown>;

async function withFinger(page: Page, act: (finger: Finger) => Promise<unknown>) {
  const browser = await page.context().newCDPSession(page);
  await act((type, ...touchPoints) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints }),
  );
  await browser.detach();
}

/** Moves a finger up or down, and lifts it again. */
export const swipe = (page: Page, { x, y }: Point, distance: number) =>
  withFinger(page, async finger => {
    await finger('touchStart', { x, y });
    for (let part = 1; part <= 8; part++) {
      await finger('touchMove', { x, y: y + (distance * part) / 8 });
    }
    await finger('touchEnd');
  });

/** Holds a finger on something until something else appears, and lifts it again. */
export const holdUntil = (page: Page, held: Locator, expected: Locator) =>
  withFinger(page, async finger => {
    await finger('touchStart', await middleOf(held));
    await expected.waitFor();
    await finger('touchEnd');
  });

/** Opens a cart from the shopping list. */
export async function openCart(page: Page, store: string) {
  await page.getByRole('button', { name: new RegExp(`^\\$.*${store}`) }).click();
  await page.getByText(/\d+ Matched/).waitFor();
}

/** Returns the retailer's own page, which the application shows in a frame. */
export const shopPage = (page: Page) => page.frameLocator('iframe').last();

/** The page may still be sliding in, and a press on its button would miss. */
export async function signInAtShop(page: Page, email: string) {
  await shopPage(page).getByLabel('Email address').fill(email);
  const password = shopPage(page).getByLabel('Password');
  await password.fill('larder123');
  await password.press('Enter');
}

/** Chooses the first branch in the list that appears after connecting a store. */
export async function chooseNearestBranch(page: Page) {
  await page.getByText('Select', { exact: true }).first().click();
  await tap(page, 'Change');
}

export async function openSettings(page: Page, part: string) {
  await openTab(page, 'PROFILE');
  await page.getByLabel('Settings').click();
  await tap(page, part);
}

/** Fills in the form for signing in or registering. */
export async function sendCredentials(page: Page, email: string, password: string) {
  await page.getByLabel('EMAIL').filter({ visible: true }).fill(email);
  await page.getByLabel('PASSWORD', { exact: true }).filter({ visible: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** Signs in from the first screen. The password is that of all seeded users. */
export async function signIn(page: Page, email: string, password = 'larder123') {
  await tap(page, 'Log In');
  await tap(page, 'Login with E-mail');
  await sendCredentials(page, email, password);
}

export async function register(page: Page, email: string) {
  await page.getByTestId('getStartedButton').click();
  await tap(page, 'Sign up with E-mail');
  await sendCredentials(page, email, 'fig jam');
}

/** Fills in the second form of the registration. */
export async function enterName(page: Page, firstName: string, lastName: string) {
  await page.getByLabel('FIRST NAME').fill(firstName);
  await page.getByLabel('LAST NAME').fill(lastName);
  await page.keyboard.press('Enter');
}

export async function signOut(page: Page) {
  await openSettings(page, 'Account');
  await tap(page, 'Logout');
  await page.getByTestId('getStartedButton').waitFor();
}

/**
 * Closes the question that a household sees if food has expired and nothing was taken out for days.
 */
export async function leavePantryAsItIs(page: Page) {
  await tap(page, 'Done updating my pantry');
  await tap(page, 'Continue Without Updating');
}

export const asksFor = (operation: string, request: Request) =>
  request.url().endsWith('/graphql') && request.postDataJSON()?.operationName === operation;

/** Waits for the next answer to this operation. What was sent is stored then. */
export const answerTo = (page: Page, operation: string) =>
  page.waitForResponse(answer => asksFor(operation, answer.request()));

/** The open requests of a page, and the time of its last request or answer. */
const traffic = new WeakMap<Page, { open: Set<Request>; lastAt: number }>();

export function followRequests(page: Page) {
  const seen = { open: new Set<Request>(), lastAt: Date.now() };
  traffic.set(page, seen);
  const end = (request: Request) => {
    seen.open.delete(request);
    seen.lastAt = Date.now();
  };
  page.on('request', request => {
    seen.open.add(request);
    seen.lastAt = Date.now();
  });
  page.on('requestfinished', end).on('requestfailed', end);
}

/** An answer may lead to the next request, and a change is sent after a short pause. */
const QUIET_MS = 500;

/** Resolves when every request has its answer and no new one follows. */
export const allAnswered = (page: Page) =>
  until(async () => {
    const { open, lastAt } = traffic.get(page) ?? assert.fail('Nobody follows its requests');
    return open.size === 0 && Date.now() - lastAt > QUIET_MS;
  }, 'The page goes on asking');

/**
 * Keeps the next answer from the page until `arrive` is called. `isRead` resolves when the back end
 * has given it.
 */
export async function holdAnswer(page: Page, operation: string) {
  const { promise: isRead, resolve: read } = Promise.withResolvers<void>();
  const { promise: mayArrive, resolve: arrive } = Promise.withResolvers<void>();
  let isNext = true;
  await page.route('**/graphql', async route => {
    if (!isNext || !asksFor(operation, route.request())) return route.fallback();
    isNext = false;
    const response = await route.fetch();
    read();
    await mayArrive;
    // The application may have cancelled the request.
    await route.fulfill({ response }).catch(() => {});
  });
  return { isRead, arrive };
}

let hasFailed = false;

/** The greatest time that a step may take now. An idle machine never needs that long. */
export const patienceMs = () => (hasFailed ? 5_000 : 60_000) * slowdown();

/**
 * Call this after a failed test. The next ones of its file begin where it should have ended, so
 * most of them fail, too. All run once more.
 */
export const losePatience = () => {
  hasFailed = true;
};

export async function until(isTrue: () => Promise<boolean>, what: string | (() => string)) {
  const start = Date.now();
  while (!(await isTrue())) {
    if (Date.now() - start > patienceMs()) assert.fail(typeof what === 'string' ? what : what());
    await new Promise(later => setTimeout(later, 100));
  }
}

/** Returns everything that the application has stored in the browser, as text. */
export async function readStorage(page: Page) {
  const records = await page.evaluate(async () => {
    const answerOf = <Answer>(request: IDBRequest<Answer>) =>
      new Promise<Answer>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const toText = (record: unknown) =>
      typeof record === 'string'
        ? record
        : JSON.stringify(record, (_, value) =>
            value instanceof ArrayBuffer ? new TextDecoder().decode(value) : value,
          );

    const found = [toText(localStorage), toText(sessionStorage)];
    for (const { name } of await indexedDB.databases()) {
      const database = await answerOf(indexedDB.open(name ?? ''));
      for (const storeName of database.objectStoreNames) {
        const store = database.transaction(storeName).objectStore(storeName);
        const [keys, values] = await Promise.all([
          answerOf(store.getAllKeys()),
          answerOf(store.getAll()),
        ]);
        // A long text is stored in pieces that follow each other.
        found.push(keys.join(), values.map(toText).join(''));
      }
      database.close();
    }
    return found;
  });
  return [...records, JSON.stringify(await page.context().cookies())].join('\n');
}
