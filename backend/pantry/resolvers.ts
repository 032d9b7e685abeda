import './memberMoves.ts';
import type { Resolvers } from '../core/graphql/resolvers.ts';
import { householdTotals } from './householdTotals.ts';
import { mutations } from './mutations.ts';
import { purchaseNodes } from './purchaseNodes.ts';
import { queries } from './queries.ts';

export const resolvers: Resolvers[] = [queries, mutations, purchaseNodes, householdTotals];
