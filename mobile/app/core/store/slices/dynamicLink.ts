import { CLICKED_DYNAMIC_LINK } from '../../actions/actionTypes';
import type { clickedDynamicLink } from '../../actions/linkActions';

type DynamicLinkState = { linkOpened: boolean };

const INITIAL_STATE: DynamicLinkState = { linkOpened: false };

export function dynamicLink(
  state = INITIAL_STATE,
  action: ReturnType<typeof clickedDynamicLink>,
): DynamicLinkState {
  return action.type === CLICKED_DYNAMIC_LINK ? { linkOpened: true } : state;
}
