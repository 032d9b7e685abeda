import { appState } from '../../platform/services/appState';
import { crashReports } from '../../platform/services/crashReports';
import { applicationVersion } from '../../platform/settings/applicationVersion';
import { settings } from '../../platform/settings/settings';

const print = console.log.bind(console);
const printed = new Set(settings.printedLoggers.split(','));

const newLogger = (area: string) => {
  const name = `larderix:${area}`;
  return (...values: unknown[]) => {
    if (printed.has(name)) print(name, ...values);
  };
};

export const logger = {
  log: newLogger('log'),
  info: newLogger('info'),
  error: newLogger('error'),
  debug: newLogger('debug'),
};

const silence = () => {};

/** Developers switch on the loggers instead: see the setting `printedLoggers`. */
export function silenceConsole() {
  for (const output of ['log', 'info', 'warn', 'error', 'debug'] as const) {
    console[output] = silence;
  }
}

/** Never throws, so that error handling can always continue after it. */
export const logError = (error: unknown) => {
  try {
    logger.error(error);
    crashReports.captureException(error);
  } catch {
    // There is nowhere else to report this error.
  }
};

export const logMessage = (message: string, fields: Record<string, unknown> = {}) => {
  try {
    const context = JSON.stringify({
      ...fields,
      appState: appState.current(),
      appVersion: applicationVersion,
    });
    logger.info(message, context);
    crashReports.captureMessage(`${message}: ${context}`, { s: context });
  } catch (error) {
    logger.error(error);
  }
};
