import { Image, StyleSheet } from 'react-native';
import { isIphoneX } from '../../platform/deviceFacts';
import { Fab } from './Fab';
import { type WithKeyboardHeight, withKeyboardHeight } from './withKeyboardHeight';

type Props = Partial<WithKeyboardHeight> & { onPress?: () => void };

/** The button that opens the next step. It stays above the keyboard. */
export const FabArrow = withKeyboardHeight(({ onPress, keyboardHeight = 0 }: Props) => (
  <Fab
    accessibilityLabel="Next"
    onPress={onPress}
    style={{ bottom: keyboardHeight + (isIphoneX ? 50 : 30) }}
  >
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/arrow.png')}
      style={styles.arrow}
    />
  </Fab>
));

const styles = StyleSheet.create({ arrow: { height: 20, width: 26 } });
