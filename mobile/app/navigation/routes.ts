import type { ScreenTable } from '../core/navigation/routeParams';
import type { Report } from '../core/reports/reportCatalog';
import type { ReportType } from '../core/reports/reportOptions';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ReportContainer: { type: ReportType; id: string; additionalParams?: Report };
    ReportDetailsContainer: {
      title?: string;
      detailsRequred?: boolean;
      sendReport: (report: { detail: string }) => Promise<void>;
    };
    WebViewContainer: { url?: string; onUnmount?: () => void } | undefined;
  }
}

export const sharedScreens = {
  ReportContainer: () => import('./screens/ReportContainer'),
  ReportDetailsContainer: () => import('./screens/ReportDetailsContainer'),
  WebViewContainer: () => import('./screens/WebViewContainer'),
} satisfies ScreenTable;
