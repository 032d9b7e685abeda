import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/graphql/client';
import { answerTo } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import type { ProductRoute } from '../../products/catalog/withProducts';
import { PLAN_QUERY } from './plansCatalog';
import { type WithCheckProductInPlan, withCheckProductInPlan } from './withCheckProductInPlan';

const planned = (id: string, productId?: string) => ({
  node: { id, product: productId ? { id: productId } : null },
});
type Planned = ReturnType<typeof planned>;

const followed = (...edges: Planned[]) => ({ plan: { id: '1', planitemSet: { edges } } });

type Props = WithCheckProductInPlan & ProductRoute;

let shown: Props;
const Screen = withCheckProductInPlan((props: Props) => {
  shown = props;
  return null;
});

test('a product’s plan item is the first one with this product, until it is removed', async () => {
  const read = answerTo(
    PLAN_QUERY,
    followed(planned('7'), planned('8', '100'), planned('9', '100')),
  );
  await render(
    <ApolloProvider client={client}>
      <Screen route={{ params: { node: { product: { id: '100' } } } }} />
    </ApolloProvider>,
  );
  await act(settled);
  expect([shown.isInPlan, shown.planItem?.node.id]).toEqual([true, '8']);

  await act(async () => {
    read.mockResolvedValue(followed(planned('7')));
    await client.refetchQueries({ include: [PLAN_QUERY] });
    await settled();
  });
  expect([shown.isInPlan, shown.planItem]).toEqual([false, undefined]);
});
