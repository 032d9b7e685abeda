import type { CurrentUser } from '../../core/user/userCatalog';
import type { useUserQuery } from '../../core/user/useUser';
import { getImage } from '../../core/utils/images';

export const picture = (name: string) => getImage(`assets/${name}.jpg`);
export const MISSING = picture('missing');

/** Without a user, the query is still loading. */
export const userQuery = (me?: Partial<CurrentUser>) =>
  ({ data: me && { me }, loading: !me }) as ReturnType<typeof useUserQuery>;
