import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useIsWaiting } from '../../core/data/unsent';
import { TEXT_SOFT } from '../../core/theme/colors';

type Props = { of: readonly string[]; style?: StyleProp<TextStyle> };

/** A clock that shows while changes of these records couldn't be sent. */
export const WaitingMark = ({ of, style = styles.mark }: Props) =>
  useIsWaiting(of) && (
    <FontAwesome
      accessibilityLabel="Not sent yet"
      color={TEXT_SOFT}
      name="clock-o"
      role="img"
      size={16}
      style={style}
    />
  );

const styles = StyleSheet.create({ mark: { marginLeft: 8 } });
