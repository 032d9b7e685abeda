import { applicationVersion } from '../settings/applicationVersion';
import { lazyCrashReports } from './lazyCrashReports';

/** Phones find out the release by themselves. Without one, the service counts no sessions. */
const RELEASE = `larderix@${applicationVersion}`;

export const crashReports = lazyCrashReports(() => import('@sentry/browser'), RELEASE);
