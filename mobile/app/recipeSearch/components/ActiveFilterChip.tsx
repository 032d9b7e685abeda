import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { TEXTS } from '../../core/theme/texts';

type Props = { text: string; onRemove: () => void };

/** Shows an active filter with a cross that removes it. */
export const ActiveFilterChip = ({ text, onRemove }: Props) => (
  <View style={styles.chip}>
    <Text style={styles.text}>{text}</Text>
    <IconButton
      color="white"
      label={`Remove ${text}`}
      name="times-circle-o"
      onPress={onRemove}
      size={17}
    />
  </View>
);

const CHIP_HEIGHT = 26;
/** The height of a strip with chips, or with only the number of results. */
export const STRIP_HEIGHT = CHIP_HEIGHT + 10;

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    backgroundColor: '#066FA5',
    borderRadius: 13,
    flexDirection: 'row',
    gap: 6,
    minHeight: CHIP_HEIGHT,
    paddingLeft: 12,
    paddingRight: 6,
  },
  text: TEXTS.mark,
});
