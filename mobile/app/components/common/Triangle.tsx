import type { ColorValue } from 'react-native';
import { Polygon, Svg } from 'react-native-svg';

type Props = {
  w?: number;
  h?: number;
  direction?: 'top' | 'right' | 'bottom' | 'left';
  color?: ColorValue;
};

const corners = (w: number, h: number) => ({
  top: `${w / 2},0 0,${h} ${w},${h}`,
  right: `0,0 0,${h} ${w},${h / 2}`,
  bottom: `0,0 ${w},0 ${w / 2},${h}`,
  left: `${w},0 ${w},${h} 0,${h / 2}`,
});

export const Triangle = ({ w = 20, h = 10, direction = 'bottom', color = '#2A8DC0' }: Props) => (
  <Svg height={h} width={w}>
    <Polygon fill={color} points={corners(w, h)[direction]} />
  </Svg>
);
