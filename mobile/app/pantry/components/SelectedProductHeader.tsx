import { StyleSheet, Text } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import type { VisibleOptions } from '../selection/productOptionsCards';
import { SelectionBar } from './SelectionBar';

type Props = {
  visibleOptions: VisibleOptions;
  onClose: (options: VisibleOptions) => void;
  isLow?: boolean;
};

/** Replaces a screen's header while something is selected, and shows how much. */
export const SelectedProductHeader = ({ visibleOptions, onClose, isLow }: Props) => (
  <SelectionBar cancelText="Cancel" isLow={isLow} onCancel={() => onClose(visibleOptions)}>
    <Text accessibilityRole="header" style={styles.text}>
      {visibleOptions.singleton?.text}
    </Text>
  </SelectionBar>
);

const styles = StyleSheet.create({
  text: { ...TEXTS.page, lineHeight: 30, paddingBottom: 10 },
});
