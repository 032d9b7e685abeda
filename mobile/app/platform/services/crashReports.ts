import { lazyCrashReports } from './lazyCrashReports';

export const crashReports = lazyCrashReports(() => import('@sentry/react-native'));
