import { logError, logMessage } from '../core/logging/log';
import { delay } from '../core/utils/delay';

const POLL_MS = 250;
const LONGEST_COOKIE_JOB_MS = 44 * POLL_MS;
const LONGEST_SCRIPT_JOB_MS = 80 * POLL_MS;

type PageMessage = (message: unknown) => Promise<boolean | undefined>;

/** A page that is open invisibly until its job has ended. */
export type HiddenWebview = {
  key: string;
  url: string;
  injectedJavaScript?: string;
  onLoadEnd?: () => void;
  onMessage?: (text: string) => void;
  onError?: () => void;
};

type Kind = 'cookies' | 'script';
type Job = { ended: Promise<void>; end: () => void };

/**
 * Runs pages of retailers invisibly. Each address has only one page of each kind at a time; further
 * callers wait for that one. These functions never throw. If a page fails, its data are simply
 * missing.
 */
export class HiddenWebviews {
  private jobs = new Map<string, Job>();
  private keysGiven = 0;

  constructor(
    private readonly show: (change: (shown: HiddenWebview[]) => HiddenWebview[]) => void,
  ) {}

  /** Opens the page, which renews its cookies, and closes it `delayMs` after it has loaded. */
  refreshWebsiteCookies = (url: string, delayMs = 0) =>
    this.run('cookies', url, LONGEST_COOKIE_JOB_MS, end => ({
      onLoadEnd: async () => {
        if (delayMs) {
          logMessage(`delaying remove webview: ${delayMs}ms [${url}]`);
          await delay(delayMs);
        }
        end();
        logMessage(`fresh cookies [${url}]`);
      },
    }));

  /** Passes on the page's messages until `onMessageCallback` resolves to true. */
  mountCustomJSWebview = async ({
    url,
    injectedJavaScript,
    onMessageCallback,
    delayMs = 0,
  }: {
    url: string;
    injectedJavaScript?: string;
    onMessageCallback: PageMessage;
    delayMs?: number;
  }) => {
    if (!injectedJavaScript) {
      await onMessageCallback(undefined);
      return;
    }
    await this.run('script', url, LONGEST_SCRIPT_JOB_MS + delayMs, end => ({
      injectedJavaScript,
      onMessage: async text => {
        try {
          if (await onMessageCallback(JSON.parse(text))) end();
        } catch {
          // Pages also send other messages, so the job continues to wait for the right one.
        }
      },
      onError: async () => {
        end();
        await onMessageCallback({ websiteLoadError: true }).catch(logError);
      },
    }));
  };

  private async run(
    kind: Kind,
    url: string,
    longestMs: number,
    describe: (end: () => void) => Omit<HiddenWebview, 'key' | 'url'>,
  ) {
    const place = `${kind} ${url}`;
    const running = this.jobs.get(place);
    if (running) return running.ended;

    const key = `${place} ${++this.keysGiven}`;
    const { promise: ended, resolve: end } = Promise.withResolvers<void>();
    const job = { ended, end };
    this.jobs.set(place, job);
    const timer = setTimeout(() => {
      logMessage(`hidden page MAX RETRIES HIT [${url}]`);
      end();
    }, longestMs);
    this.show(shown => [...shown, { key, url, ...describe(end) }]);

    await ended;
    clearTimeout(timer);
    this.jobs.delete(place);
    this.show(shown => shown.filter(page => page.key !== key));
  }
}

let mounted: HiddenWebviews | undefined;
export const setWebviewManagerRef = (manager: HiddenWebviews) => {
  mounted = manager;
};
/** Undefined until the application's root has mounted. */
export const getWebviewManagerRef = () => mounted;
