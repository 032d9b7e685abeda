import { client } from '../core/data/client';
import { graphql, type ResultOf } from '../core/data/graphql';
import type { Maybe } from '../core/utils/maybe';

const seenProductGQL = graphql(`
  fragment seenProduct on ProductNode {
    id
    productName
    largeImageFile
  }
`);
type SeenProduct = ResultOf<typeof seenProductGQL>;

type Shown = { id: string; productName?: Maybe<string>; largeImageFile?: Maybe<string> };

/**
 * Call this before a product is added by its id. The device may know it only from the list of a
 * store, and shows it elsewhere before the back end answers.
 */
export function rememberProduct({ id, productName, largeImageFile = null }: Shown) {
  if (!productName) return;
  const data: SeenProduct & { __typename: 'ProductNode' } = {
    __typename: 'ProductNode',
    id,
    productName,
    largeImageFile,
  };
  client.writeFragment({ fragment: seenProductGQL, data });
}
