import { type ReactNode, useRef } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSheet } from '../../core/sheets';
import { GREEN_TEXT, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { BottomPanel } from '../sheets/BottomPanel';

type Props<Value> = {
  /** What the wheels set, for screen readers. */
  name: string;
  onSelect?: (value: Value) => void;
  /**
   * Renders the wheels. They call `start` with their first value, and `change` with each value that
   * the user picks.
   */
  children: (report: {
    start: (value: Value) => void;
    change: (value: Value) => void;
  }) => ReactNode;
};

/**
 * A sheet with wheels between "Cancel" and "Confirm". A tap outside the sheet also confirms a
 * changed value.
 */
export function WheelSheet<Value extends string | number>({
  name,
  onSelect,
  children,
}: Props<Value>) {
  const { closeSheet: close } = useSheet();
  const held = useRef<{ value?: Value; isEdited: boolean }>({ isEdited: false }).current;

  const select = () => {
    if (held.value !== undefined) onSelect?.(held.value);
    close();
  };

  return (
    <BottomPanel onPressOutside={() => (held.isEdited ? select() : close())}>
      <View style={styles.sheet}>
        <View style={styles.bar}>
          <TouchableOpacity accessibilityRole="button" hitSlop={10} onPress={close}>
            <Text style={styles.button}>Cancel</Text>
          </TouchableOpacity>
          <TouchableOpacity accessibilityRole="button" hitSlop={10} onPress={select}>
            <Text style={[styles.button, styles.confirm]}>Confirm</Text>
          </TouchableOpacity>
        </View>
        <View aria-label={name} role="group" style={styles.wheels}>
          {children({
            start: value => {
              held.value = value;
            },
            change: value => {
              held.value = value;
              held.isEdited = true;
            },
          })}
        </View>
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  sheet: { minHeight: 300 },
  bar: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 20,
  },
  button: TEXTS.name,
  confirm: { color: GREEN_TEXT },
  wheels: { flex: 1, justifyContent: 'center', paddingHorizontal: 10 },
});
