import type { ReactNode } from 'react';
import { type ColorValue, Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { FAINT_GRAY, LINE_GRAY, TEXT_SOFT, WARNING_RED } from '../../core/theme/colors';
import { ROOM_FOR_DOTS, TEXTS } from '../../core/theme/texts';

type Props = {
  name: string;
  /** Shown before the name. */
  icon?: ReactNode;
  /** Shown at the right, before the arrow. */
  value?: string;
  valueColor?: ColorValue;
  arrowColor?: ColorValue;
  /** Hides the arrow, for rows that don't open a screen. */
  hideArrow?: boolean;
  /** Colours the row as a warning, for actions that can't be undone. */
  warn?: boolean;
  /** The value is still loading. */
  loading?: boolean;
  /** Replaces the value and the arrow. */
  control?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  /** Shown below the row; it can be pressed like the row itself. */
  children?: ReactNode;
};

/** One line of a settings list. */
export function SettingsRow({
  name,
  icon,
  value,
  valueColor = TEXT_SOFT,
  arrowColor = FAINT_GRAY,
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
              <Text numberOfLines={2} style={[styles.value, { color: valueColor }]}>
                {value}
              </Text>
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
      // A switch in the row has the same name and effect, and can't lie in another button.
      accessible={!control}
      accessibilityRole={control ? undefined : 'button'}
      activeOpacity={0.5}
      disabled={disabled}
      focusable={!control}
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
    ...ROOM_FOR_DOTS,
    flexShrink: 1,
    fontFamily: 'Lato-Medium',
    fontSize: 14,
    marginLeft: 10,
    textAlign: 'right',
  },
  arrow: { height: 20, marginLeft: 4, marginRight: -6, width: 20 },
});
