import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { LOCATION_QUERY } from '../../core/user/userCatalog';

function useEnterZip() {
  const { data } = useQuery(LOCATION_QUERY, { fetchPolicy: 'cache-and-network' });
  return {
    /** The ZIP code of the household's location. */
    getZip: () => data?.location?.zipCode,
  };
}

export type WithEnterZip = ReturnType<typeof useEnterZip>;

export function withEnterZip<Props extends WithEnterZip>(Screen: ComponentType<Props>) {
  return function EnterZip(props: Omit<Props, keyof WithEnterZip>) {
    return <Screen {...(props as Props)} {...useEnterZip()} />;
  };
}
