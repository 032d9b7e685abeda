import type * as Sentry from '@sentry/browser';
import type { CrashReports } from './crashReports.types';

type Service = Pick<
  typeof Sentry,
  'addBreadcrumb' | 'captureException' | 'captureMessage' | 'setUser' | 'addEventProcessor'
>;
type Options = Pick<
  Sentry.BrowserOptions,
  'dsn' | 'environment' | 'beforeBreadcrumb' | 'beforeSend'
>;

const OWN_BREADCRUMBS = 'larderix';
const FIRST_SCREEN_STANDS_MS = 1000;

const firstScreen = () => new Promise(resolve => setTimeout(resolve, FIRST_SCREEN_STANDS_MS));

/** The service's code is large: it is loaded after the first screen, and reports wait for it. */
export const lazyCrashReports = (
  load: () => Promise<Service & { init(options: Options): unknown }>,
): CrashReports => {
  let service: Promise<Service> | undefined;
  const withService = (report: (service: Service) => void) => {
    // A failed crash report can't be reported anywhere.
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
            // Its own records hold web addresses, and those can hold tokens and signatures.
            beforeBreadcrumb: breadcrumb =>
              breadcrumb.category === OWN_BREADCRUMBS ? breadcrumb : null,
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
