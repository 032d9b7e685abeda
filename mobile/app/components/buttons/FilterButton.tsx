import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { useLatestCallback } from '../hooks/useLatestCallback';

type Props<Value> = {
  item: readonly [label: string, value?: Value];
  updateFunction: (value: Value) => void;
  /** Shown before the label, such as "NO " for allergens. */
  prefix?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Tells screen readers what the colours show. */
  selected?: boolean;
  showRemoveButton?: boolean;
};

const groundOf = ({ style }: Pick<Props<unknown>, 'style'>) =>
  StyleSheet.flatten(style)?.backgroundColor;
const colorOf = ({ textStyle }: Pick<Props<unknown>, 'textStyle'>) =>
  StyleSheet.flatten(textStyle)?.color;

const Chip = memo(
  function Chip<Value>({
    item: [label, value],
    updateFunction,
    prefix = '',
    style,
    textStyle,
    selected,
    showRemoveButton,
  }: Props<Value>) {
    const [itemName] = useState(() => label.toUpperCase());
    return (
      <TouchableOpacity
        accessibilityLabel={showRemoveButton ? `Remove ${prefix}${itemName}` : undefined}
        accessibilityRole={selected === undefined ? 'button' : 'checkbox'}
        aria-checked={selected}
        onPress={() => updateFunction(value as Value)}
        style={[styles.chip, style]}
      >
        <Text style={[textStyle, styles.text]}>
          {prefix}
          {itemName}
        </Text>
        {showRemoveButton && (
          <View style={styles.removeIcon}>
            <FontAwesome color="#E9EFFB" name="times-circle" size={18} />
          </View>
        )}
      </TouchableOpacity>
    );
  },
  (before, after) => groundOf(before) === groundOf(after) && colorOf(before) === colorOf(after),
) as <Value>(props: Props<Value>) => React.JSX.Element;

/**
 * The chip of one filter value. Screens show hundreds, so it renders again only when its colours
 * change; another value needs another `key`.
 */
export const FilterButton = <Value,>({ updateFunction, ...chip }: Props<Value>) => (
  <Chip {...chip} updateFunction={useLatestCallback(updateFunction)} />
);

const styles = StyleSheet.create({
  chip: { flexDirection: 'row' },
  text: { marginHorizontal: 12 },
  removeIcon: { height: 28, justifyContent: 'center' },
});
