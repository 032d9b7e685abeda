import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { IconButton } from '../../components/common/IconButton';
import { Loading } from '../../components/common/Loading';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';

type HeaderButtonProps = {
  text: string;
  icon: ReactNode;
  onPress: () => void;
  disabled: boolean;
  isOn?: boolean;
};

const HeaderButton = ({ text, icon, onPress, disabled, isOn = false }: HeaderButtonProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    disabled={disabled}
    hitSlop={4}
    onPress={onPress}
    style={[styles.button, isOn && styles.buttonOn]}
  >
    {icon}
    <Text style={[styles.text, isOn && styles.textOn]}>{text}</Text>
  </TouchableOpacity>
);

type Props = {
  isKnown: boolean;
  isFavorite: boolean;
  isSharing: boolean;
  onBack: () => void;
  onShare: () => void;
  onToggleFavorite: () => void;
  onOptions: () => void;
};

/** The product screen's top bar. */
export const ProductHeader = ({
  isKnown,
  isFavorite,
  isSharing,
  onBack,
  onShare,
  onToggleFavorite,
  onOptions,
}: Props) => (
  <View style={styles.bar}>
    <IconButton label="Back" name="angle-left" onPress={onBack} size={38} style={styles.back} />
    {isSharing ? (
      <View style={styles.sharing}>
        <Loading color={THEME_GREEN} size="small" spinner />
      </View>
    ) : (
      <HeaderButton
        disabled={!isKnown}
        icon={<FontAwesome color={TEXT_DARK} name="share" size={18} />}
        onPress={onShare}
        text="Share"
      />
    )}
    <HeaderButton
      disabled={!isKnown}
      icon={
        <FontAwesome
          color={isFavorite ? 'white' : TEXT_DARK}
          name={isFavorite ? 'bookmark' : 'bookmark-o'}
          size={18}
        />
      }
      isOn={isFavorite}
      onPress={onToggleFavorite}
      text={isFavorite ? 'Saved' : 'Save'}
    />
    <IconButton
      label="Product options"
      name="ellipsis-v"
      onPress={onOptions}
      size={22}
      style={styles.menu}
    />
  </View>
);

const styles = StyleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, height: 45, paddingHorizontal: 10 },
  back: { flex: 1, justifyContent: 'center', minHeight: 40 },
  sharing: { width: 89 },
  button: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderRadius: 18,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 6,
    height: 36,
    justifyContent: 'center',
    minWidth: 89,
    paddingHorizontal: 12,
  },
  buttonOn: { backgroundColor: THEME_GREEN, borderColor: THEME_GREEN },
  text: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  textOn: { color: 'white' },
  menu: { alignItems: 'center', height: 40, justifyContent: 'center', width: 30 },
});
