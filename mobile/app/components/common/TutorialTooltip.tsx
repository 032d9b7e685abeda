import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { Tooltip, type TooltipProps } from './Tooltip';

type Props = TooltipProps &
  WithUserQuery & {
    /** The user's session from which on the tooltip shows. */
    tooltipTutorialMinSessions?: number;
  };

function TutorialTooltipPure({ userQuery, tooltipTutorialMinSessions = 0, ...tooltip }: Props) {
  const sessionCount = userQuery.data?.me?.sessionCount ?? 0;
  return sessionCount >= tooltipTutorialMinSessions ? <Tooltip {...tooltip} /> : null;
}

/** A tooltip for users who know their way around a little. */
export const TutorialTooltip = withUserQuery(TutorialTooltipPure);
