import assert from 'node:assert/strict';
import { type ChildProcess, execFileSync, spawn } from 'node:child_process';
import { randomInt } from 'node:crypto';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, afterEach } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { slowdown } from '../.ci/machine.mjs';
import { findChromium } from './browser.ts';
import { DEAD_SCREEN, reportDeadScreens } from './deadScreens.ts';
import { pressLikePeople } from './pressLikePeople.ts';
import { followRequests, losePatience, patienceMs, signIn, until } from './steps.ts';

/** How the application reports a button that leads nowhere. */
const UNHANDLED_ACTION = 'No navigator handled';

export const phone = { width: 375, height: 667 };
export const tablet = { width: 1000, height: 800 };

/** A name for this machine that browsers treat like any other host, unlike "localhost". */
export const OTHER_MACHINE = 'larderix.test';

/** Once in a thousand times, Chromium starts no process for a new page, and tells nobody. */
async function complainLater(): Promise<never> {
  await wait(patienceMs(), undefined, { ref: false });
  throw new Error('The browser opens no page');
}

const isFree = (port: number) =>
  new Promise<boolean>(found => {
    const probe = createServer();
    probe.once('error', () => found(false));
    probe.listen(port, () => probe.close(() => found(true)));
  });

/**
 * Returns a port below those that the system gives to others. They would take it while the
 * back end of a household is away for a moment. Browsers and `fetch` refuse port 10080,
 * and some below 10000.
 */
async function ownPort(): Promise<number> {
  const port = randomInt(10_081, 30_000);
  return (await isFree(port)) ? port : ownPort();
}

/** Without the copy, the back end would create the same data itself, which takes longer. */
function newDataFolder() {
  const folder = mkdtempSync(join(tmpdir(), 'larderix-'));
  const { SEEDED_DATA } = process.env;
  if (SEEDED_DATA) cpSync(SEEDED_DATA, folder, { recursive: true });
  return folder;
}

/**
 * Runs in the page. It puts off the invitation to import purchases as soon as that appears, because
 * it would cover what a test presses.
 */
function putOffInvitation() {
  const answer = () => {
    for (const button of document.querySelectorAll<HTMLElement>('[role=dialog] [role=button]')) {
      if (/^(Update Later|Not Now)$/.test(button.textContent ?? '')) button.click();
    }
  };
  new MutationObserver(answer).observe(document, { childList: true, subtree: true });
}

/**
 * Runs in the page. Messages leave after three seconds, and requests are given up after ten. A busy
 * machine needs longer to look at a message, or to answer, so the page's seconds last longer there.
 * Movements keep their pace.
 */
function lengthenSeconds(factor: number) {
  const { setTimeout } = window;
  const lengthened = (run: TimerHandler, milliseconds = 0, ...given: unknown[]) => {
    const isInSeconds = milliseconds >= 1000 && milliseconds <= 60_000;
    return setTimeout(run, isInSeconds ? milliseconds * factor : milliseconds, ...given);
  };
  Object.assign(window, { setTimeout: lengthened });
}

type Lever = 'outbox' | 'pass-time' | 'token' | 'expire' | 'hang-up' | 'trouble' | 'mood';

type SeededPerson = 'nora' | 'sam' | 'grace' | 'hazel';

/**
 * Starts a back end with a new database, and opens the application in a browser for each person.
 * Each test file has one household, which closes after its tests.
 */
export class Household {
  readonly address: string;
  private readonly port: number;
  private readonly dataFolder = newDataFolder();
  private readonly members = new Map<string, BrowserContext>();
  /** Screens and buttons that do nothing, and missing pictures, wherever a test meets them. */
  private readonly deadEnds: string[] = [];
  /** For tests of the invitation to import purchases. The others put it off. */
  isInvited = false;
  private backEnd?: ChildProcess;
  private browser?: Browser;

  private constructor(port: number) {
    this.port = port;
    this.address = `http://localhost:${port}`;
  }

  /** Starts only the back end. */
  static async openWithoutBrowser() {
    const household = new Household(await ownPort());
    after(() => household.close());
    // If a test file fails before its first test, `after` isn't called, and not even "exit" is
    // emitted. The runner would wait for the back end until its time is up.
    process.on('uncaughtExceptionMonitor', () => household.backEnd?.kill());
    await household.startBackEnd();
    return household;
  }

  /** `camera` is the path of a film that the browser shows as its camera's picture. */
  static async open({ camera }: { camera?: string } = {}) {
    const browser = chromium.launch({
      executablePath: findChromium(),
      args: [
        '--disable-quic',
        '--disable-background-networking',
        '--disable-component-update',
        // Pages live for seconds here: a new process for each, and optimised scripts, cost more
        // than they save.
        '--process-per-site',
        '--js-flags=--no-turbofan --no-maglev',
        `--host-resolver-rules=MAP ${OTHER_MACHINE} localhost`,
        ...(camera
          ? [
              '--use-fake-ui-for-media-stream',
              '--use-fake-device-for-media-stream',
              `--use-file-for-fake-video-capture=${camera}`,
            ]
          : []),
      ],
    });
    const household = await Household.openWithoutBrowser();
    household.browser = await browser;
    afterEach(async test => {
      if (!('passed' in test) || test.passed) return;
      await household.tellWhatIsShown();
      household.hurry();
    });
    return household;
  }

  async startBackEnd() {
    this.backEnd = spawn(process.execPath, ['--disable-warning=ExperimentalWarning', 'server.ts'], {
      cwd: new URL('../backend', import.meta.url),
      env: {
        ...process.env,
        PORT: String(this.port),
        DATA_DIR: this.dataFolder,
        DEV_LEVERS: '1',
        RETAILER_STAND_INS: '1',
        OPEN_FOOD_FACTS_URL: '',
        // Without this, the back end would recognise the test and create a new database at every
        // start.
        NODE_TEST_CONTEXT: undefined,
      },
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    await until(() => {
      assert.equal(this.backEnd?.exitCode, null, 'The back end did not start');
      return fetch(this.address).then(
        () => true,
        () => false,
      );
    }, 'The back end does not answer');
  }

  private openPages() {
    return this.browser?.contexts().flatMap(context => context.pages()) ?? [];
  }

  /** Nobody sees the browsers of a failed run. */
  private async tellWhatIsShown() {
    for (const page of this.openPages()) {
      const text = await page.locator('body').innerText({ timeout: 5000 }).catch(String);
      console.log(`A page showed: ${text.replaceAll(/\s+/g, ' ').slice(0, 500)}`);
    }
  }

  private hurry() {
    losePatience();
    for (const page of this.openPages()) page.setDefaultTimeout(patienceMs());
  }

  async stopBackEnd() {
    const { backEnd } = this;
    // One that has ended by itself doesn't tell it again.
    if (!backEnd || backEnd.exitCode !== null || backEnd.signalCode) return;
    const ended = new Promise(ready => backEnd.once('exit', ready));
    backEnd.kill();
    await ended;
  }

  /**
   * Copies all data while the back end runs. The returned function puts the copy in their place.
   */
  async backUp() {
    const copy = mkdtempSync(join(tmpdir(), 'larderix-copy-'));
    after(() => rmSync(copy, { recursive: true, force: true }));
    execFileSync(
      process.execPath,
      ['--disable-warning=ExperimentalWarning', 'core/database/backup.ts', copy],
      {
        cwd: new URL('../backend', import.meta.url),
        env: { ...process.env, DATA_DIR: this.dataFolder, NODE_TEST_CONTEXT: undefined },
      },
    );
    return async () => {
      await this.stopBackEnd();
      rmSync(this.dataFolder, { recursive: true });
      cpSync(copy, this.dataFolder, { recursive: true });
      await this.startBackEnd();
    };
  }

  /** Opens the first screen in a new browser context, for a person who isn't signed in. */
  async person(viewport = phone, timezoneId?: string): Promise<Page> {
    if (!this.browser) throw new Error('The household is not open');
    const context = await this.browser.newContext({
      viewport,
      hasTouch: viewport === phone,
      timezoneId,
    });
    context.setDefaultTimeout(patienceMs());
    await context.addInitScript(reportDeadScreens, DEAD_SCREEN);
    if (!this.isInvited) await context.addInitScript(putOffInvitation);
    return this.openPage(context);
  }

  private async openPage(browser: BrowserContext) {
    const page = await Promise.race([browser.newPage(), complainLater()]);
    page.setDefaultTimeout(patienceMs());
    followRequests(page);
    pressLikePeople(page);
    await page.addInitScript(lengthenSeconds, slowdown());
    page.on('pageerror', ({ message }) => {
      if (message === DEAD_SCREEN || message.startsWith(UNHANDLED_ACTION)) {
        this.deadEnds.push(message);
      }
    });
    page.on('response', answer => {
      if (answer.status() === 404 && answer.request().resourceType() === 'image') {
        this.deadEnds.push(`There is no picture at ${answer.url()}`);
      }
    });
    await page.goto(this.address);
    return page;
  }

  /**
   * Opens a page for one of the seeded users, signed in. Further calls use the same browser
   * context.
   */
  async member(firstName: SeededPerson) {
    const browser = this.members.get(firstName);
    if (!browser) {
      const first = await this.memberElsewhere(firstName);
      this.members.set(firstName, first.context());
      return first;
    }
    await browser.setOffline(false);
    const pagesBefore = browser.pages();
    const page = await this.openPage(browser);
    await page.locator('#splashScreen').waitFor({ state: 'detached' });
    for (const before of pagesBefore) await before.close();
    return page;
  }

  /**
   * Like `member`, but in a new browser context, for tests with two devices, another time zone or
   * signing out.
   */
  async memberElsewhere(firstName: SeededPerson, timezoneId?: string) {
    const page = await this.person(phone, timezoneId);
    await signIn(page, `${firstName}@larderix.example`);
    return page;
  }

  /**
   * Sends an operation as one of the seeded users, for steps that aren't part of the test's
   * screens.
   */
  async ask<Data>(firstName: string, query: string): Promise<Data> {
    const token = await this.pull('token', { user: `${firstName}@larderix.example` });
    const answer = await fetch(`${this.address}/graphql`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: `Bearer ${token}` },
      body: JSON.stringify({ query }),
    });
    return (await answer.json()).data;
  }

  /** Puts the first product that a search finds on the shopping list. */
  async addToList(firstName: string, searchTerm: string) {
    const { allProducts } = await this.ask<{ allProducts: { edges: { node: { id: string } }[] } }>(
      firstName,
      `{ allProducts(searchTerm: "${searchTerm}", first: 1) { edges { node { id } } } }`,
    );
    const { id } = allProducts.edges[0].node;
    await this.ask(
      firstName,
      `mutation { addProductsToShoppingList(productIds: [${id}]) { success } }`,
    );
  }

  /** Uses one of the back end's levers for developers. */
  async pull(lever: Lever, order = {}) {
    const body = JSON.stringify(order);
    return (await fetch(`${this.address}/dev/${lever}`, { method: 'POST', body })).json();
  }

  private async close() {
    await Promise.all([this.browser?.close(), this.stopBackEnd()]);
    rmSync(this.dataFolder, { recursive: true, force: true });
    assert.deepEqual(this.deadEnds, []);
  }
}
