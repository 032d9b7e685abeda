import { crashReports } from './crashReports';
import type { ReportFault } from './reportFault.types';

// Phones close the application after an uncaught error, so this one only goes to the crash reports.
export const reportFault: ReportFault = error => crashReports.captureException(error);
