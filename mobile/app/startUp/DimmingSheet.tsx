import { Animated } from 'react-native';
import { ModalOptions } from '../components/sheets/ModalOptions';
import { screen } from '../platform/screen/screen';
import { between, type useSheetMovement } from './useSheetMovement';

type Props = ReturnType<typeof useSheetMovement>;

/** The bottom sheet. The screen behind it becomes dark while it slides in. */
export const DimmingSheet = ({ backgroundAnimatedValue, ...sheet }: Props) => (
  <>
    <Animated.View
      pointerEvents="none"
      style={[
        screen.wholeWindow,
        { backgroundColor: '#000', opacity: between(backgroundAnimatedValue, 0, 0.8) },
      ]}
    />
    <ModalOptions {...sheet} />
  </>
);
