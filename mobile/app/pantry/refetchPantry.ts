import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { PANTRY_OVERVIEW } from './catalog/purchasesCatalog';

/** Brings the pantry tab up to date after a change. */
export const refetchPantry = () =>
  refetchQuerySilent(PANTRY_OVERVIEW.query, PANTRY_OVERVIEW.variables);
