import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { Tooltip, type TooltipProps } from './Tooltip';

type Props = TooltipProps &
  WithUserQuery & {
    /** The number of the user's session in which the tooltip is shown for the first time. */
    tooltipTutorialMinSessions?: number;
  };

function TutorialTooltipPure({ userQuery, tooltipTutorialMinSessions = 0, ...tooltip }: Props) {
  const sessionCount = userQuery.data?.me?.sessionCount ?? 0;
  // A guided tour points at the same button with a tooltip of its own.
  const isTouring = useSelector(
    ({ modal: { showcaseModal } }: RootState) =>
      showcaseModal.modalVisible || showcaseModal.lockVisible,
  );
  return sessionCount >= tooltipTutorialMinSessions && !isTouring ? <Tooltip {...tooltip} /> : null;
}

/** A tooltip for users who already know the application a little. */
export const TutorialTooltip = withUserQuery(TutorialTooltipPure);
