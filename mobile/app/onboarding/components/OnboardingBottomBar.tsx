import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LiveText } from '../../components/waiting/LiveText';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { createTransition, Moving } from '../../platform/controls/movement';
import { screen } from '../../platform/screen/screen';

const slide = createTransition(['width'], 200);

type Props = {
  text: string;
  nextText: string;
  /** The completed share of the set-up, from 0 to 1. */
  progress: number;
  onNext: () => void;
  /** Missing on the first page. */
  onPrevious?: () => void;
};

/** The buttons that lead from page to page in the set-up. */
export function OnboardingBottomBar({ text, nextText, progress, onNext, onPrevious }: Props) {
  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        {onPrevious && (
          <TouchableOpacity
            accessibilityLabel="Previous page"
            accessibilityRole="button"
            hitSlop={10}
            onPress={onPrevious}
            style={styles.previous}
          >
            <FontAwesome color="white" name="angle-left" size={30} />
          </TouchableOpacity>
        )}
        <LiveText numberOfLines={1} style={[styles.text, onPrevious && styles.centred]}>
          {text}
        </LiveText>
        <TouchableOpacity accessibilityRole="button" onPress={onNext} style={styles.next}>
          <Text style={styles.nextText}>{nextText}</Text>
        </TouchableOpacity>
      </View>
      <Moving.View style={[styles.progress, slide, { width: `${100 * progress}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: '#1D2939', paddingBottom: screen.bottomInset },
  row: { alignItems: 'center', flexDirection: 'row', minHeight: 55 },
  previous: { alignItems: 'center', height: 55, justifyContent: 'center', width: 50 },
  text: { ...TEXTS.label, color: 'white', flex: 1, paddingLeft: 16 },
  centred: { paddingLeft: 0, textAlign: 'center' },
  next: { minHeight: 55, justifyContent: 'center', paddingHorizontal: 20 },
  nextText: { ...TEXTS.link, color: THEME_GREEN, fontSize: 16 },
  progress: { backgroundColor: THEME_GREEN, height: 5 },
});
