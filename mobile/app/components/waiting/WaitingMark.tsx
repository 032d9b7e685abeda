import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet } from 'react-native';
import { useIsWaiting } from '../../core/changes/useUnsent';
import { TEXT_SOFT } from '../../core/theme/colors';

/** A clock that shows while changes of these records couldn't be sent. */
export const WaitingMark = ({ of }: { of: readonly string[] }) =>
  useIsWaiting(of) && (
    <FontAwesome
      accessibilityLabel="Not sent yet"
      color={TEXT_SOFT}
      name="clock-o"
      role="img"
      size={16}
      style={styles.mark}
    />
  );

const styles = StyleSheet.create({ mark: { marginLeft: 8 } });
