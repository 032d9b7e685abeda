import { useQuery } from '../../core/graphql/useQuery';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { withHook } from '../../core/withHook';

function useEnterZip() {
  const { data } = useQuery(LOCATION_QUERY, { fetchPolicy: 'cache-and-network' });
  return {
    /** The ZIP code of the household's location. */
    getZip: () => data?.location?.zipCode,
  };
}
export type WithEnterZip = ReturnType<typeof useEnterZip>;
export const withEnterZip = withHook(useEnterZip);
