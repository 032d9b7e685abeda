import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import { CREATE_REPORT, type Report } from './reportCatalog';
import { DIRECTIONS_WEBSITE_PROBLEM } from './reportOptions';

const changesRecipe = ({ id, reportType, problem }: Report) =>
  !!id && reportType === 'RECIPE' && problem === DIRECTIONS_WEBSITE_PROBLEM;

export const useCreateReport = () => ({
  createReport: useSend(CREATE_REPORT, report => (changesRecipe(report) ? ['recipeQuery'] : [])),
});
export type WithReport = ReturnType<typeof useCreateReport>;
export const withReport = withHook(useCreateReport);
