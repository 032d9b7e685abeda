import type { ReactElement } from 'react';

type WheelRow<Value> = { label: string; value: Value };

type WheelProps<Value> = {
  /** The name of the value, for screen readers. */
  name: string;
  rows: WheelRow<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  fontSize?: number;
};

/**
 * A wheel of texts; the one in the middle is selected. Several wheels in a row have the same width.
 */
export type WheelComponent = <Value extends string | number>(
  props: WheelProps<Value>,
) => ReactElement;

export const WHEEL_ROW_HEIGHT = 40;
export const WHEEL_VISIBLE_ROWS = 5;
export const WHEEL_FONT_SIZE = 17;
