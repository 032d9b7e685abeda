import { useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { bindActionCreators } from 'redux';
import {
  addProductToPlan,
  addRecipeToPlan,
  removeItemFromPlan,
  updatePlanItem,
} from './planActions';

const CHANGES = {
  addRecipeToPlan,
  addProductToPlan,
  updatePlanItem,
  removeProductFromPlan: removeItemFromPlan,
};

/** What the tiles of recipes and products do to a plan. */
export function usePlanChanges() {
  const dispatch = useDispatch();
  return useMemo(() => bindActionCreators(CHANGES, dispatch), [dispatch]);
}
