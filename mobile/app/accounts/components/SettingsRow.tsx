import type { ReactNode } from 'react';
import { type ColorValue, Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import Loading from '../../components/common/Loading';
import { LINE_GRAY, TEXT_SOFT, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  name: string;
  /** Before the name. */
  icon?: ReactNode;
  /** At the right, before the arrow. */
  value?: string;
  valueColor?: ColorValue;
  arrowColor?: ColorValue;
  /** What the row does happens here: there is no screen to open. */
  hideArrow?: boolean;
  /** For what can't be undone. */
  warn?: boolean;
  /** The value is still on its way. */
  loading?: boolean;
  /** In place of value and arrow. */
  control?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  /** Below the row, and part of what can be pressed. */
  children?: ReactNode;
};

/** One line of a settings list. */
export function SettingsRow({
  name,
  icon,
  value,
  valueColor = TEXT_SOFT,
  arrowColor = '#98A2B3',
  hideArrow,
  warn,
  loading,
  control,
  onPress,
  disabled,
  children,
}: Props) {
  const content = (
    <>
      <View style={styles.line}>
        {icon && <View style={styles.icon}>{icon}</View>}
        <Text style={[styles.name, warn && styles.warning]}>{name}</Text>
        {control ?? (
          <>
            {loading && <Loading color={valueColor} size="small" spinner />}
            {!!value && !loading && (
              <Text style={[styles.value, { color: valueColor }]}>{value}</Text>
            )}
            {!hideArrow && (
              <Image
                accessible={false}
                source={require('../../../assets/icons/chevron-right.png')}
                style={[styles.arrow, { tintColor: arrowColor }]}
              />
            )}
          </>
        )}
      </View>
      {children}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.5}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      {content}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    backgroundColor: 'white',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    justifyContent: 'center',
    marginHorizontal: 20,
    minHeight: 60,
    paddingVertical: 12,
  },
  line: { alignItems: 'center', flexDirection: 'row' },
  icon: { alignItems: 'center', marginRight: 14, width: 24 },
  name: { ...TEXTS.name, flex: 1, lineHeight: 22 },
  warning: { color: WARNING_RED },
  value: {
    flexShrink: 1,
    fontFamily: 'Lato-Medium',
    fontSize: 14,
    marginLeft: 10,
    textAlign: 'right',
  },
  arrow: { height: 20, marginLeft: 4, marginRight: -6, width: 20 },
});
