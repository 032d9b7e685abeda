import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { Tooltip, type TooltipProps } from './Tooltip';

type Props = TooltipProps &
  WithUserQuery & {
    /** The number of the user's session in which the tooltip is shown for the first time. */
    tooltipTutorialMinSessions?: number;
  };

function TutorialTooltipPure({ userQuery, tooltipTutorialMinSessions = 0, ...tooltip }: Props) {
  const sessionCount = userQuery.data?.me?.sessionCount ?? 0;
  return sessionCount >= tooltipTutorialMinSessions ? <Tooltip {...tooltip} /> : null;
}

/** A tooltip for users who already know the application a little. */
export const TutorialTooltip = withUserQuery(TutorialTooltipPure);
