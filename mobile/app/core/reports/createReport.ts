import { client } from '../graphql/client';
import { request } from '../graphql/send';
import { CREATE_REPORT, type Report } from './reportCatalog';
import { DIRECTIONS_WEBSITE_PROBLEM } from './reportOptions';

const changesRecipe = ({ id, reportType, problem }: Report) =>
  !!id && reportType === 'RECIPE' && problem === DIRECTIONS_WEBSITE_PROBLEM;

/** Sends a report. If the back end then changes the recipe, the screens that show it update. */
export async function createReport(report: Report) {
  const answer = await request(CREATE_REPORT, report);
  if (changesRecipe(report)) client.refetchQueries({ include: ['recipeQuery'] });
  return answer;
}
