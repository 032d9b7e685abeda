import { useApolloClient } from '@apollo/client/react';
import { withHook } from '../withHook';
import { CREATE_REPORT, type Report } from './reportCatalog';
import { DIRECTIONS_WEBSITE_PROBLEM } from './reportOptions';

const changesRecipe = ({ id, reportType, problem }: Report) =>
  !!id && reportType === 'RECIPE' && problem === DIRECTIONS_WEBSITE_PROBLEM;

function useCreateReport() {
  const client = useApolloClient();
  const createReport = (report: Report) =>
    client.mutate({
      mutation: CREATE_REPORT,
      variables: report,
      refetchQueries: changesRecipe(report) ? ['recipeQuery'] : [],
    });
  return { createReport };
}
export type WithReport = ReturnType<typeof useCreateReport>;
export const withReport = withHook(useCreateReport);
