import { type ComponentType, useEffect } from 'react';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { LOCATION_QUERY } from '../../core/user/userCatalog';
import { type WithLocationQuery, withLocationQueryCacheOnly } from '../../core/user/withUser';

export type WithEnterZip = {
  /** The ZIP code of the household's location. */
  getZip: () => string | null | undefined;
};

export function withEnterZip<Props extends WithEnterZip>(Screen: ComponentType<Props>) {
  return withLocationQueryCacheOnly(function EnterZip({
    locationQuery,
    ...props
  }: Omit<Props, keyof WithEnterZip> & WithLocationQuery) {
    useEffect(() => {
      refetchQuerySilent(LOCATION_QUERY);
    }, []);
    return (
      <Screen
        {...(props as unknown as Props)}
        getZip={() => locationQuery.data?.location?.zipCode}
      />
    );
  }) as unknown as ComponentType<Omit<Props, keyof WithEnterZip>>;
}
