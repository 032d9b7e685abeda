import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useWhen } from '../../components/hooks/useWhen';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { send } from '../../core/data/send';
import { useSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import { useLayoutOption } from '../../planEditing/useLayoutOption';
import { DELETE_ITEM_FROM_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { useGivenPlan } from '../../plans/catalog/usePlans';
import { getPlanState } from '../../plans/planState';
import { refetchPlan } from '../../plans/refetchPlan';

type Props = {
  onStartNextPlan: () => void;
  onAddNewItem: () => void;
  onEditPlan: () => void;
};

/** The menu for the plan on screen. */
export function PlanOptionsModal({ onStartNextPlan, onAddNewItem, onEditPlan }: Props) {
  const { closeSheet } = useSheet();
  const { planOnTab: plan } = useSelector(getPlanState);
  // Right after the tab has opened, its plan isn't known yet.
  const [openedFor, setOpenedFor] = useState(plan?.id);
  if (!openedFor && plan) setOpenedFor(plan.id);
  // A housemate has started the next plan: nobody wants to delete the items of another plan.
  useWhen(!!openedFor && plan?.id !== openedFor, closeSheet);
  const shownItems = useGivenPlan(plan).data?.planitemSet.edges;
  const layoutOption = useLayoutOption();

  const deleteAll = async () => {
    if (!plan) return;
    const shownItemIds = shownItems?.map(({ node }) => node.id);
    const removal = { planId: plan.id, deleteAllItems: true, shownItemIds };
    const refused = 'Could not delete items from your plan. Please try again later.';
    if (await send(DELETE_ITEM_FROM_PLAN_MUTATION, removal, refused)) {
      ToastService.showToast('All items deleted from your plan');
    }
    await refetchPlan(plan);
    closeSheet();
  };
  return (
    <OptionsModal
      name="PlanOptionsModal"
      options={[
        { title: 'Start Next Plan', func: onStartNextPlan },
        { title: 'Add Items to Plan', func: onAddNewItem },
        { title: 'Edit Plan Details', func: onEditPlan },
        layoutOption,
        !!plan && { title: 'Delete All Items', func: deleteAll, warn: true },
      ]}
    />
  );
}
PlanOptionsModal.displayName = 'PlanOptionsModal';
