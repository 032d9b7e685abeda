import { View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { HOLD_MS, type HoldAndDragComponent } from './HoldAndDrag.types';

export const HoldAndDrag: HoldAndDragComponent = ({
  children,
  disabled,
  onHold,
  onDrag,
  onRelease,
}) => {
  const gesture = usePanGesture({
    activateAfterLongPress: HOLD_MS,
    enabled: !disabled,
    onActivate: onHold,
    onDeactivate: onRelease,
    onUpdate: onDrag,
    runOnJS: true,
    shouldCancelWhenOutside: false,
  });
  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false}>{children}</View>
    </GestureDetector>
  );
};
