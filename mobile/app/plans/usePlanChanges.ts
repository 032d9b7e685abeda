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

/** The actions with which the tiles of recipes and products change a plan. */
export function usePlanChanges() {
  const dispatch = useDispatch();
  return useMemo(() => bindActionCreators(CHANGES, dispatch), [dispatch]);
}
