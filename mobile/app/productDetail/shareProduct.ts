import { client } from '../core/graphql/client';
import { shareLink } from '../core/sharing/shareLink';
import { PRODUCT_DYNAMIC_LINK_QUERY } from '../products/catalog/productsCatalog';

async function requestLink(productId: string) {
  const { data } = await client.query({
    query: PRODUCT_DYNAMIC_LINK_QUERY,
    variables: { productId },
  });
  return data?.productDynamicLink;
}

export const shareProduct = ({ id, dynamicLink }: { id: string; dynamicLink?: string | null }) =>
  shareLink('product', async () => dynamicLink || requestLink(id));
