import { shareLink } from '../core/sharing/shareLink';
import type { Maybe } from '../core/utils/maybe';
import { isWebAddress } from '../core/utils/text';

type SharedRecipe = {
  dynamicLink?: Maybe<string>;
  published?: Maybe<boolean>;
  sourceUrl?: Maybe<string>;
};

/** Until an imported recipe is published only its household can open it, but everybody can open its source. */
export const shareRecipe = ({ dynamicLink, published, sourceUrl }: SharedRecipe) =>
  shareLink('recipe', async () =>
    published === false && isWebAddress(sourceUrl) ? sourceUrl : dynamicLink,
  );
