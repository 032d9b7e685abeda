import { Image, StyleSheet } from 'react-native';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import { useKeyboardHeight } from '../hooks/useKeyboardHeight';
import { Fab } from './Fab';

/** The button that opens the next step. It stays above the keyboard. */
export const FabArrow = ({ onPress }: { onPress?: () => void }) => (
  <Fab
    accessibilityLabel="Next"
    onPress={onPress}
    style={{ bottom: useKeyboardHeight(keyboard.coversWindow) + (isIphoneX ? 50 : 30) }}
  >
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/arrow.png')}
      style={styles.arrow}
    />
  </Fab>
);

const styles = StyleSheet.create({ arrow: { height: 20, width: 26 } });
