import { lazy, Suspense } from 'react';
import { type AccessibilityActionEvent, View } from 'react-native';
import {
  WHEEL_FONT_SIZE,
  WHEEL_ROW_HEIGHT,
  WHEEL_VISIBLE_ROWS,
  type WheelComponent,
} from './Wheel.types';

// Loaded when it is needed, because it includes a large library for dates.
const WheelPicker = lazy(() => import('@quidone/react-native-wheel-picker'));
const WAITING = <View style={{ height: WHEEL_ROW_HEIGHT * WHEEL_VISIBLE_ROWS }} />;

export const Wheel: WheelComponent = ({ name, rows, value, onChange, fontSize }) => {
  const position = rows.findIndex(row => row.value === value);

  const step = ({ nativeEvent }: AccessibilityActionEvent) => {
    const next = rows[position + (nativeEvent.actionName === 'increment' ? 1 : -1)];
    if (next) onChange(next.value);
  };

  return (
    <View
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      accessibilityLabel={name}
      accessibilityRole="adjustable"
      accessibilityValue={{ text: rows[position]?.label }}
      accessible
      onAccessibilityAction={step}
      style={{ flex: 1 }}
    >
      <Suspense fallback={WAITING}>
        <WheelPicker
          data={rows}
          enableScrollByTapOnItem
          itemHeight={WHEEL_ROW_HEIGHT}
          itemTextStyle={{
            color: '#333',
            fontFamily: 'Lato',
            fontSize: fontSize ?? WHEEL_FONT_SIZE,
          }}
          onValueChanged={({ item }) => onChange(item.value)}
          value={value}
          visibleItemCount={WHEEL_VISIBLE_ROWS}
        />
      </Suspense>
    </View>
  );
};
