import { readOnce } from '../core/data/read';
import { shareLink } from '../core/sharing/shareLink';
import { PRODUCT_DYNAMIC_LINK_QUERY } from '../products/catalog/productsCatalog';

async function requestLink(productId: string) {
  const { productDynamicLink } = await readOnce(PRODUCT_DYNAMIC_LINK_QUERY, { productId });
  return productDynamicLink;
}

export const shareProduct = ({ id, dynamicLink }: { id: string; dynamicLink?: string | null }) =>
  shareLink('product', async () => dynamicLink || requestLink(id));
