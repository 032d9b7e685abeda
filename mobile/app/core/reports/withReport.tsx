import { useApolloClient } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { CREATE_REPORT, type Report } from './reportCatalog';
import { DIRECTIONS_WEBSITE_PROBLEM } from './reportOptions';

const changesRecipe = ({ id, reportType, problem }: Report) =>
  !!id && reportType === 'RECIPE' && problem === DIRECTIONS_WEBSITE_PROBLEM;

function useCreateReport() {
  const client = useApolloClient();
  return (report: Report) =>
    client.mutate({
      mutation: CREATE_REPORT,
      variables: report,
      refetchQueries: changesRecipe(report) ? ['recipeQuery'] : [],
    });
}

export type WithReport = { createReport: ReturnType<typeof useCreateReport> };

export function withReport<Props extends WithReport>(Inner: ComponentType<Props>) {
  return function Reporting(props: Omit<Props, keyof WithReport>) {
    return <Inner {...(props as Props)} createReport={useCreateReport()} />;
  };
}
