import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { findChromium } from './browser.ts';

export const phone = { width: 375, height: 667 };
export const tablet = { width: 1000, height: 800 };

const freePort = () =>
  new Promise<number>(found => {
    const probe = createServer().listen(0, () => {
      const address = probe.address();
      probe.close(() => found(address && typeof address === 'object' ? address.port : 0));
    });
  });

/** Presses what says `text`, on the uppermost screen that does. */
export const tap = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true }).last().click();

/** From the first screen; the password is the one of all seeded people. */
export async function signIn(page: Page, email: string, password = 'larder123') {
  await tap(page, 'Log In');
  await tap(page, 'Login with E-mail');
  await page.getByLabel('EMAIL').filter({ visible: true }).fill(email);
  await page.getByLabel('PASSWORD', { exact: true }).filter({ visible: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** A back end of its own with fresh seeds, and the people who open it in their browsers. */
export class Household {
  readonly address: string;
  private readonly port: number;
  private readonly dataFolder = mkdtempSync(join(tmpdir(), 'larderix-'));
  private readonly people: BrowserContext[] = [];
  private backEnd?: ChildProcess;
  private browser?: Browser;

  private constructor(port: number) {
    this.port = port;
    this.address = `http://localhost:${port}`;
  }

  static async open() {
    const household = new Household(await freePort());
    await household.startBackEnd();
    household.browser = await chromium.launch({
      executablePath: findChromium(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update'],
    });
    return household;
  }

  async startBackEnd() {
    this.backEnd = spawn(process.execPath, ['server.ts'], {
      cwd: new URL('../backend', import.meta.url),
      env: {
        ...process.env,
        PORT: String(this.port),
        DATA_DIR: this.dataFolder,
        DEV_LEVERS: '1',
        // Within a test the back end would begin with a new database at every start.
        NODE_TEST_CONTEXT: undefined,
      },
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    for (let tries = 0; tries < 200; tries++) {
      try {
        await fetch(this.address);
        return;
      } catch {
        await new Promise(later => setTimeout(later, 100));
      }
    }
    throw new Error('The back end did not start within 20 seconds');
  }

  async stopBackEnd() {
    const ended = new Promise(ready => this.backEnd?.once('exit', ready));
    this.backEnd?.kill();
    await ended;
  }

  /** A person with a browser of their own, in front of the first screen. */
  async person(viewport = phone): Promise<Page> {
    if (!this.browser) throw new Error('The household is not open');
    const context = await this.browser.newContext({ viewport, hasTouch: viewport === phone });
    this.people.push(context);
    const page = await context.newPage();
    page.setDefaultTimeout(15_000);
    await page.goto(this.address);
    return page;
  }

  async close() {
    for (const person of this.people) await person.close();
    await this.browser?.close();
    await this.stopBackEnd();
    rmSync(this.dataFolder, { recursive: true, force: true });
  }
}
