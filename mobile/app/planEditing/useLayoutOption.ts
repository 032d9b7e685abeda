import { useDispatch, useSelector } from 'react-redux';
import type { ModalOption } from '../components/sheets/OptionsModal';
import { track } from '../core/analytics/track';
import { useSheet } from '../core/sheets';
import { getPlanState, LAYOUT, switchPlanLayout } from '../plans/planState';

/** Returns the menu entry that switches between days and categories. */
export function useLayoutOption(): ModalOption {
  const dispatch = useDispatch();
  const { closeSheet } = useSheet();
  const { layout } = useSelector(getPlanState);
  const otherLayout = layout === LAYOUT.CATEGORY ? LAYOUT.CALENDAR : LAYOUT.CATEGORY;
  return {
    title: `Switch to ${otherLayout === LAYOUT.CATEGORY ? 'Category' : 'Calendar'} Layout`,
    func: () => {
      dispatch(switchPlanLayout({ layout: otherLayout }));
      closeSheet();
      track('SWITCH_PLAN_LAYOUT', { type: otherLayout });
    },
  };
}
