import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';

/** Renders the guided tour, or a layer that blocks all touches while the tour prepares a step. */
export function ModalShowcase() {
  const { modalVisible, lockVisible, content } = useSelector(
    ({ modal }: RootState) => modal.showcaseModal,
  );
  if (modalVisible) {
    return (
      <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {content}
      </View>
    );
  }
  return lockVisible ? <View style={styles.touchLock} testID="touch-lock" /> : null;
}

const styles = StyleSheet.create({
  touchLock: { ...StyleSheet.absoluteFill, backgroundColor: PLATFORM_STYLES.touchLockColor },
});
