import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { THEME_GREEN } from '../../core/theme/colors';
import type { VisibleOptions } from '../../products/productOptionsCards';
import { WayOut } from './WayOut';

type Props = { visibleOptions: VisibleOptions; onClose: (options: VisibleOptions) => void };

/** Takes the place of a screen's header while something is selected. */
export const SelectedProductHeader = ({ visibleOptions, onClose }: Props) => (
  <SafeAreaView edges={['top']} style={styles.header}>
    <WayOut onBack={() => onClose(visibleOptions)} />
    <TouchableOpacity
      accessibilityRole="button"
      hitSlop={10}
      onPress={() => onClose(visibleOptions)}
      style={styles.cancel}
    >
      <Text style={styles.cancelText}>Cancel</Text>
    </TouchableOpacity>
    <Text accessibilityRole="header" style={styles.text}>
      {visibleOptions.singleton?.text}
    </Text>
  </SafeAreaView>
);

// As high as a search field with a title below it, so that the list under it stays where it is.
const styles = StyleSheet.create({
  header: { backgroundColor: 'white', paddingBottom: 10, paddingHorizontal: 20 },
  cancel: { alignSelf: 'flex-start', height: 65, justifyContent: 'center', paddingBottom: 10 },
  cancelText: { color: THEME_GREEN, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: '#333', fontFamily: 'Lato-Black', fontSize: 24, lineHeight: 30 },
});
