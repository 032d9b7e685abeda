import { OptionsModal } from '../../components/sheets/OptionsModal';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { useSheet } from '../../core/sheets';
import { openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { useLayoutOption } from '../../planEditing/useLayoutOption';
import type { PlanNode } from '../../plans/catalog/planFields';

type Props = {
  plan: PlanNode;
  isOwn: boolean;
  isUserFavorite: boolean;
  onSave: () => void;
  onShare: () => void;
  onEdit: () => void;
  onCopy: () => void;
  onDelete: () => Promise<unknown>;
};

/** The menu for a template. */
export function TemplatePlanOptionsModal({ plan, isOwn, isUserFavorite, ...act }: Props) {
  const { closeSheet } = useSheet();
  const layoutOption = useLayoutOption();
  const thenClose = (func: () => unknown) => () => {
    func();
    closeSheet();
  };
  const remove = async () => {
    await act.onDelete();
    closeSheet();
  };

  const share = { title: 'Share This Plan', func: thenClose(act.onShare) };
  const own = [
    share,
    { title: 'Edit Details', func: thenClose(act.onEdit) },
    layoutOption,
    { title: 'Add Items To This Plan', func: openAddToPlan },
    { title: 'Copy All Items To Another Plan', func: act.onCopy },
    { title: 'Delete Plan', func: remove, warn: true },
  ];
  const report = () =>
    NavigationService.navigate('ReportContainer', { type: REPORT_TYPE.PLAN, id: plan.id });
  const somebodyElses = [
    { title: 'Copy Items To Another Plan', func: act.onCopy },
    layoutOption,
    {
      title: isUserFavorite ? 'Remove from Favorites' : 'Save to Favorites',
      func: thenClose(act.onSave),
    },
    share,
    { title: 'Report a Problem', func: thenClose(report), warn: true },
  ];
  return <OptionsModal name="TemplatePlanOptionsModal" options={isOwn ? own : somebodyElses} />;
}
TemplatePlanOptionsModal.displayName = 'TemplatePlanOptionsModal';
