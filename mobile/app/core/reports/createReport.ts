import { changeOrWait, defineChange } from '../data/change';
import { client } from '../data/client';
import { CREATE_REPORT, type Report } from './reportCatalog';
import { DIRECTIONS_WEBSITE_PROBLEM } from './reportOptions';

const changesRecipe = ({ id, reportType, problem }: Report) =>
  !!id && reportType === 'RECIPE' && problem === DIRECTIONS_WEBSITE_PROBLEM;

const REPORT = defineChange<Report>({
  name: 'report',
  isPersonal: () => true,
  recordIds: () => [],
  async send(report, post) {
    const { message } = await post(CREATE_REPORT, report);
    return { message };
  },
  refused: () => "We couldn't receive your report.\nPlease, try again later.",
  onSaved(report) {
    if (changesRecipe(report)) client.refetchQueries({ include: ['recipeQuery'] });
  },
});

/**
 * Sends what a user has to say about something. Without a connection it is kept and sent
 * later; then this resolves to "waits". After a refusal, of which the user has been told, it
 * resolves to undefined.
 */
export const createReport = (report: Report) => changeOrWait(REPORT, report);
