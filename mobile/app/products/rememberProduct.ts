import { client } from '../core/data/client';
import { graphql, type ResultOf } from '../core/data/graphql';
import { recordNow } from '../core/data/read';
import type { Maybe } from '../core/utils/maybe';

const seenProductGQL = graphql(`
  fragment seenProduct on ProductNode {
    id
    productName
    largeImageFile
  }
`);
type SeenProduct = ResultOf<typeof seenProductGQL>;

export type ShownProduct = {
  id: string;
  productName?: Maybe<string>;
  largeImageFile?: Maybe<string>;
};

/**
 * For functions that add a product by its id. The device may know it only from the list of a store,
 * and shows it elsewhere before the back end answers.
 */
export function rememberProduct({ id, productName, largeImageFile = null }: ShownProduct) {
  if (!productName || recordNow(seenProductGQL, id).productName) return;
  const data: SeenProduct & { __typename: 'ProductNode' } = {
    __typename: 'ProductNode',
    id,
    productName,
    largeImageFile,
  };
  client.writeFragment({ fragment: seenProductGQL, data });
}
