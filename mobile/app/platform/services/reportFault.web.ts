import { crashReports } from './crashReports';
import type { ReportFault } from './reportFault.types';

export const reportFault: ReportFault = error => {
  crashReports.captureException(error);
  reportError(error);
};
