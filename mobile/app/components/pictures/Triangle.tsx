import { type ColorValue, View } from 'react-native';

type Direction = 'top' | 'right' | 'bottom' | 'left';

type Props = { w?: number; h?: number; direction?: Direction; color?: ColorValue };

const OPPOSITE = { top: 'Bottom', right: 'Left', bottom: 'Top', left: 'Right' } as const;

/** An empty view with three borders, of which only the one opposite the tip is visible. */
export function Triangle({ w = 20, h = 10, direction = 'bottom', color = '#2A8DC0' }: Props) {
  const isUpright = direction === 'top' || direction === 'bottom';
  const slopes = isUpright
    ? { borderLeftWidth: w / 2, borderRightWidth: w / 2 }
    : { borderBottomWidth: h / 2, borderTopWidth: h / 2 };
  const base = OPPOSITE[direction];
  return (
    <View
      style={{
        borderColor: 'transparent',
        height: 0,
        width: 0,
        ...slopes,
        [`border${base}Width`]: isUpright ? h : w,
        [`border${base}Color`]: color,
      }}
    />
  );
}
