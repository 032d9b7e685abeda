import type * as Sentry from '@sentry/browser';
import type { CrashReports } from './crashReports.types';

type Service = Pick<
  typeof Sentry,
  'addBreadcrumb' | 'captureException' | 'captureMessage' | 'setUser' | 'addEventProcessor'
>;
type Options = Pick<
  Sentry.BrowserOptions,
  'dsn' | 'environment' | 'release' | 'beforeBreadcrumb' | 'beforeSend'
> & {
  /**
   * Only phones have it. iPhones add these breadcrumbs where `beforeBreadcrumb` doesn't see them.
   */
  enableNetworkBreadcrumbs: boolean;
};

const OWN_BREADCRUMBS = 'larderix';
const FIRST_SCREEN_STANDS_MS = 1000;

const firstScreen = () => new Promise(resolve => setTimeout(resolve, FIRST_SCREEN_STANDS_MS));

/**
 * The code of the crash-report service is large, so it loads after the first screen. Earlier
 * reports wait for it.
 */
export const lazyCrashReports = (
  load: () => Promise<Service & { init(options: Options): unknown }>,
  release?: string,
): CrashReports => {
  let service: Promise<Service> | undefined;
  const withService = (report: (service: Service) => void) => {
    // If sending a crash report fails, there is nowhere to report that.
    service?.then(report).catch(() => {});
  };

  return {
    start: (dsn, environment) => {
      service ??= firstScreen()
        .then(load)
        .then(loaded => {
          loaded.init({
            dsn,
            environment,
            ...(release && { release }),
            // Drops the service's own breadcrumbs, because they contain web addresses, which may
            // include tokens.
            beforeBreadcrumb: breadcrumb =>
              breadcrumb.category === OWN_BREADCRUMBS ? breadcrumb : null,
            enableNetworkBreadcrumbs: false,
            beforeSend: ({ request, ...event }) => event,
          });
          return loaded;
        });
      service.catch(() => {});
    },
    setRelease: release =>
      withService(({ addEventProcessor }) => addEventProcessor(event => ({ ...event, release }))),
    setUser: user => withService(({ setUser }) => setUser(user)),
    captureException: error => withService(({ captureException }) => captureException(error)),
    captureMessage: (message, extra) =>
      withService(({ captureMessage }) => captureMessage(message, { extra })),
    addBreadcrumb: (message, data) =>
      withService(({ addBreadcrumb }) =>
        addBreadcrumb({ category: OWN_BREADCRUMBS, message, data }),
      ),
  };
};
