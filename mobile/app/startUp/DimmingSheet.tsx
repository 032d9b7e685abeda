import { Animated } from 'react-native';
import { useSelector } from 'react-redux';
import { SecondTapCatcher } from '../components/buttons/SecondTapCatcher';
import { ModalOptions } from '../components/sheets/ModalOptions';
import { topModal } from '../core/store/slices/modal';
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
    {/* A double tap that closes a sheet would also press what was below it. */}
    <SecondTapCatcher after={useSelector(topModal)} />
  </>
);
