import PointerSlider, { type SliderProps } from '@react-native-community/slider';
import type { SliderType } from './Slider.types';

const DIRECTIONS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
};

/**
 * In the browser, the slider package handles only the pointer, and tells screen readers no value.
 * This adds both the keys and the value.
 */
export const Slider: SliderType = props => {
  const { value = 0, minimumValue = 0, maximumValue = 1, step, onValueChange } = props;

  const onKeyDown: SliderProps['onKeyDown'] = event => {
    const direction = DIRECTIONS[event.nativeEvent.key];
    if (!direction) return;
    event.preventDefault();
    const next = value + direction * (step || (maximumValue - minimumValue) / 10);
    onValueChange?.(Math.min(Math.max(next, minimumValue), maximumValue));
  };

  return (
    <PointerSlider
      {...props}
      aria-valuemax={maximumValue}
      aria-valuemin={minimumValue}
      aria-valuenow={value}
      onKeyDown={onKeyDown}
      tabIndex={0}
    />
  );
};
