import { observableChange } from '../core/changes/observableChange.ts';
import { transaction } from '../core/database/database.ts';

/**
 * Food that is used up has to be bought again. If somebody says that it wasn't, or that it never was
 * in the pantry, everything is as it was before.
 */
type Reason = 'used up' | 'not used up after all';

/** The plans observe this, because they may need the food that is taken out of a pantry. */
export const stockChange = observableChange<{ householdId: number; reason?: Reason }>();

/**
 * Wrap every change of the food in a household's pantry in this: of its purchases, and of
 * what their products are.
 */
export const changeStock = <Result>(householdId: number, change: () => Result, reason?: Reason) =>
  transaction(() => stockChange.make({ householdId, reason }, change));
