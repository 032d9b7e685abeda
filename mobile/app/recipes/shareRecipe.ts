import { shareLink } from '../core/sharing/shareLink';
import type { Maybe } from '../core/utils/maybe';
import { isWebAddress } from '../core/utils/webAddress';

type SharedRecipe = {
  dynamicLink?: Maybe<string>;
  published?: Maybe<boolean>;
  sourceUrl?: Maybe<string>;
};

/**
 * Only the household can open an imported recipe that isn't published, so the address of its web
 * page is shared instead.
 */
export const shareRecipe = ({ dynamicLink, published, sourceUrl }: SharedRecipe) =>
  shareLink('recipe', async () =>
    published === false && isWebAddress(sourceUrl) ? sourceUrl : dynamicLink,
  );
