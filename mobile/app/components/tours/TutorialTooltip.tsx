import { useSelector } from 'react-redux';
import { isTouring } from '../../core/store/slices/modal';
import { useUser } from '../../core/user/useUser';
import { Tooltip, type TooltipProps } from './Tooltip';

type Props = TooltipProps & {
  /** The number of the user's session in which the tooltip is shown for the first time. */
  tooltipTutorialMinSessions?: number;
};

/** A tooltip for users who already know the application a little. */
export function TutorialTooltip({ tooltipTutorialMinSessions = 0, ...tooltip }: Props) {
  const sessionCount = useUser()?.sessionCount ?? 0;
  // A guided tour points at the same button with a tooltip of its own.
  const isHidden = useSelector(isTouring);
  return sessionCount >= tooltipTutorialMinSessions && !isHidden ? <Tooltip {...tooltip} /> : null;
}
