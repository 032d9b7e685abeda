import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { OptionsButton } from '../buttons/HeaderButtons';
import { IconButton } from '../buttons/IconButton';

type Props = {
  goBack: () => void;
  /** What screen readers call the menu. */
  optionsLabel: string;
  /** Missing if there is nothing left to do with the thing. */
  onOptions?: () => void;
  optionsDisabled?: boolean;
  /** Makes the icons white. */
  isOverPicture?: boolean;
  /** The buttons between the arrow and the menu. */
  children: ReactNode;
};

/** The top bar of a screen about a single thing, such as a recipe. */
export function DetailHeader({
  goBack,
  optionsLabel,
  onOptions,
  optionsDisabled,
  ...props
}: Props) {
  const color = props.isOverPicture ? 'white' : TEXT_DARK;
  return (
    <View style={styles.bar}>
      <IconButton
        color={color}
        label="Back"
        name="angle-left"
        onPress={goBack}
        size={38}
        style={styles.back}
      />
      {props.children}
      {onOptions && (
        <OptionsButton
          color={color}
          disabled={optionsDisabled}
          label={optionsLabel}
          onPress={onOptions}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 45, paddingHorizontal: 10 },
  back: { flex: 1, justifyContent: 'center', minHeight: 40 },
});
