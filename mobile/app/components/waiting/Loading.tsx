import {
  ActivityIndicator,
  type ActivityIndicatorProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { CachedImage } from '../../platform/controls/CachedImage';

type Props = Pick<ActivityIndicatorProps, 'color' | 'size'> & {
  /** Shows the system's small spinner instead of the animated picture. */
  spinner?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function Loading({ spinner, color, size, style }: Props) {
  if (spinner) {
    return (
      <View accessibilityLabel="Loading" accessible role="progressbar">
        <ActivityIndicator color={color} size={size} />
      </View>
    );
  }
  return (
    <View accessibilityLabel="Loading" accessible role="progressbar" style={[styles.box, style]}>
      <CachedImage
        accessibilityLabel=""
        resizeMode="contain"
        source={require('../../../assets/icons/loading.gif')}
        style={styles.picture}
        testID="loading-picture"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', flex: 1, justifyContent: 'center', margin: 10 },
  picture: { height: 40, width: 40 },
});
