import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';

type Props = {
  text: string;
  icon: ComponentProps<typeof FontAwesome>['name'];
  onPress: () => void;
  disabled?: boolean;
  isOn?: boolean;
  /** Makes the button white and transparent. */
  isOverPicture?: boolean;
};

/** A button in the top bar of a screen about a single thing, such as a recipe. */
export function HeaderPill({ text, icon, onPress, disabled, isOn, isOverPicture }: Props) {
  const color = isOn || isOverPicture ? 'white' : TEXT_DARK;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      style={[styles.pill, isOverPicture && styles.overPicture, isOn && styles.on]}
    >
      <FontAwesome aria-hidden color={color} name={icon} size={18} />
      <Text style={[styles.text, { color }]}>{text}</Text>
    </TouchableOpacity>
  );
}

type SavePillProps = Pick<Props, 'onPress' | 'disabled' | 'isOverPicture'> & { isSaved: boolean };

/** Marks a thing as saved, or removes the mark. */
export const SavePill = ({ isSaved, ...props }: SavePillProps) => (
  <HeaderPill
    {...props}
    icon={isSaved ? 'bookmark' : 'bookmark-o'}
    isOn={isSaved}
    text={isSaved ? 'Saved' : 'Save'}
  />
);

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderRadius: 18,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 6,
    minHeight: 36,
    justifyContent: 'center',
    minWidth: 89,
    paddingHorizontal: 12,
  },
  overPicture: { backgroundColor: 'transparent', borderColor: 'white', borderWidth: 2 },
  on: { backgroundColor: THEME_GREEN, borderColor: THEME_GREEN },
  text: { fontFamily: 'Lato-Bold', fontSize: 14 },
});
