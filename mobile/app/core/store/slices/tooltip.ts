import { SET_TOOLTIP_AS_SEEN } from '../../actions/actionTypes';
import type { setTooltipAsSeen } from '../../actions/modalActions';

/** Points to the receipt scanner until somebody presses it, or has scanned a receipt. */
export const RECEIPT_SCANNER_TOOLTIP = 'scanReceiptFAB';

type TooltipState = { tooltipIdsShown: Readonly<Record<string, true>> };

const INITIAL_STATE: TooltipState = { tooltipIdsShown: {} };

export function tooltip(
  state = INITIAL_STATE,
  action: ReturnType<typeof setTooltipAsSeen>,
): TooltipState {
  if (action.type !== SET_TOOLTIP_AS_SEEN) return state;
  return { tooltipIdsShown: { ...state.tooltipIdsShown, [action.payload.tooltipId]: true } };
}
