type Slice = {
  /** As a part of the whole circle: 0.25 is at three o'clock. */
  from: number;
  to: number;
  center: number;
  outerRadius: number;
  innerRadius: number;
};

export function pointOnRing(turn: number, radius: number, center: number) {
  const angle = turn * 2 * Math.PI - Math.PI / 2;
  return [center + radius * Math.cos(angle), center + radius * Math.sin(angle)];
}

/** Returns the outline of a part of a ring, as an SVG path. */
export function ringSlicePath({ from, to, center, outerRadius, innerRadius }: Slice) {
  // A full circle would end at its beginning, and SVG would draw nothing.
  const end = Math.min(to, from + 0.9999);
  const isLarge = end - from > 0.5 ? 1 : 0;
  const corner = (turn: number, radius: number) => pointOnRing(turn, radius, center).join(' ');
  return `M${corner(from, outerRadius)} A${outerRadius} ${outerRadius} 0 ${isLarge} 1 ${corner(end, outerRadius)}
    L${corner(end, innerRadius)} A${innerRadius} ${innerRadius} 0 ${isLarge} 0 ${corner(from, innerRadius)} Z`;
}
