import type { ComponentProps } from 'react';
import type { TourTargetId } from '../../core/onboarding/tourNames';
import { Fab, FabPlus } from '../buttons/Fab';
import { ShowcaseElement } from './ShowcaseElement';

type Props = Omit<ComponentProps<typeof Fab>, 'children' | 'onPress'> & {
  onPress: () => void;
  /** The id by which the tour finds the button. */
  tourId: TourTargetId;
  tourText: string;
  /** False where the same button is on several screens and the tour points at another one. */
  isTourTarget?: boolean;
};

/** A round "+" button that a guided tour can point at. */
export const TourFab = ({ tourId, tourText, isTourTarget = true, ...fab }: Props) => (
  <Fab {...fab}>
    <ShowcaseElement
      disabled={!isTourTarget}
      height={35}
      id={tourId}
      measureDelay={1000}
      onInteract={fab.onPress}
      tooltipOffsetY={35}
      tooltipPointerOffsetX={-15}
      tooltipText={tourText}
      width={35}
      xOffset={10}
      yOffset={13}
    >
      <FabPlus />
    </ShowcaseElement>
  </Fab>
);
