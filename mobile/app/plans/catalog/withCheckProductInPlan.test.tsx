import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import type { ProductRoute } from '../../products/catalog/withProducts';
import { PLAN_QUERY } from './plansCatalog';
import { type WithCheckProductInPlan, withCheckProductInPlan } from './withCheckProductInPlan';

const planned = (id: string, productId?: string) => ({
  node: {
    __typename: 'PlanItemNode' as const,
    id,
    quantity: 1,
    recipe: null,
    product: productId ? { __typename: 'ProductNode' as const, id: productId } : null,
  },
});

const followed = { id: '1', currentState: 'FOLLOWING', isTemplatePlan: false, dynamicLink: null };

const setPlan = (...edges: ReturnType<typeof planned>[]) =>
  client.writeQuery({
    query: PLAN_QUERY,
    data: { plan: { ...followed, planitemSet: { edges } } },
  });

type Props = WithCheckProductInPlan & ProductRoute;

let shown: Props;
const Screen = withCheckProductInPlan((props: Props) => {
  shown = props;
  return null;
});

test('a product is planned by the first item that holds it, as long as there is one', async () => {
  setPlan(planned('7'), planned('8', '100'), planned('9', '100'));
  await render(
    <ApolloProvider client={client}>
      <Screen route={{ params: { node: { product: { id: '100' } } } }} />
    </ApolloProvider>,
  );
  expect([shown.isInPlan, shown.planItem?.node.id]).toEqual([true, '8']);

  await act(async () => {
    setPlan(planned('7'));
    await settled();
  });
  expect([shown.isInPlan, shown.planItem]).toEqual([false, undefined]);
});
