/**
 * A small language for drawings: each piece is SVG text around its own 0 0, lit from the upper
 * left.
 */

export type Point = [x: number, y: number];

export const SIZE = 900;

/** The same number gives the same picture. */
export function randomFrom(seed: number) {
  let state = seed * 7919;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  return {
    between: (low: number, high: number) => low + next() * (high - low),
    pick: <Item>(items: readonly Item[]) => items[Math.floor(next() * items.length)],
  };
}

export type Random = ReturnType<typeof randomFrom>;

/** Drawings by the names of their files. */
export type Pictures = Record<string, (random: Random) => string>;

const round = (value: number) => Math.round(value * 10) / 10;

export const at = (x: number, y: number, drawing: string, scale = 1) =>
  `<g transform="translate(${round(x)} ${round(y)})${scale === 1 ? '' : ` scale(${scale})`}">${drawing}</g>`;

/** Turned before it gets its body, so that the light still comes from the same side. */
export const turned = (degrees: number, drawing: string) =>
  `<g transform="rotate(${round(degrees)})">${drawing}</g>`;

/** Lighter (towards 1) or darker (towards -1). */
export function shade(color: string, by: number) {
  const part = (start: number) => {
    const value = Number.parseInt(color.slice(start, start + 2), 16);
    const shaded = Math.round(value + ((by > 0 ? 255 : 0) - value) * Math.abs(by));
    return shaded.toString(16).padStart(2, '0');
  };
  return `#${part(1)}${part(3)}${part(5)}`;
}

/** "20 -30, 45 0": places that were chosen by eye. */
export const points = (text: string) =>
  text.split(', ').map(pair => pair.split(' ').map(Number) as Point);

/** Points on a disc that keep their distance, from the back to the front. */
export function spread(random: Random, count: number, radius: number, gap: number, inner = 0) {
  const points: Point[] = [];
  for (let tries = 0; points.length < count && tries < count * 80; tries++) {
    const angle = random.between(0, Math.PI * 2);
    const distance = Math.sqrt(random.between((inner / radius) ** 2, 1)) * radius;
    const [x, y] = [Math.cos(angle) * distance, Math.sin(angle) * distance];
    const room = gap * (1 - tries / (count * 90));
    if (points.every(point => Math.hypot(point[0] - x, point[1] - y) > room)) points.push([x, y]);
  }
  return points.toSorted((a, b) => a[1] - b[1]);
}

/** The same within a rectangle. */
export const spreadBox = (
  random: Random,
  count: number,
  width: number,
  height: number,
  gap: number,
) =>
  spread(random, count * 2, Math.hypot(width, height) / 2, gap).filter(
    ([x, y]) => Math.abs(x) < width / 2 && Math.abs(y) < height / 2,
  );

/** Points on a circle, or on a part of it. */
export const ring = (count: number, radius: number, from = 0, to = 360) =>
  Array.from({ length: count }, (_, index) => {
    const degrees = from + ((to - from) * index) / (to - from === 360 ? count : count - 1 || 1);
    const angle = (degrees / 180) * Math.PI;
    return { x: Math.cos(angle) * radius, y: Math.sin(angle) * radius, degrees };
  });

export const scatter = (points: Point[], piece: (place: number) => string) =>
  points.map(([x, y], place) => at(x, y, piece(place))).join('');

/** Pieces that lie on a disc as if somebody had dropped them there. */
export const strewn = (
  random: Random,
  count: number,
  radius: number,
  gap: number,
  piece: (place: number) => string,
) => scatter(spread(random, count, radius, gap), piece);

/** A curve through the points. */
export function curve(points: Point[], closed = false) {
  const point = (index: number) =>
    closed
      ? points[(index + points.length) % points.length]
      : points[Math.min(Math.max(index, 0), points.length - 1)];
  const steps = Array.from({ length: points.length - (closed ? 0 : 1) }, (_, index) => {
    const [before, from, to, after] = [-1, 0, 1, 2].map(step => point(index + step));
    const controls = [
      from[0] + (to[0] - before[0]) / 6,
      from[1] + (to[1] - before[1]) / 6,
      to[0] - (after[0] - from[0]) / 6,
      to[1] - (after[1] - from[1]) / 6,
      ...to,
    ];
    return `C${controls.map(round).join(' ')}`;
  });
  return `M${points[0].map(round).join(' ')}${steps.join('')}${closed ? 'Z' : ''}`;
}

/** The outline of something round that was made by hand. */
export const blob = (random: Random, width: number, height = width, wobble = 0.08, corners = 9) =>
  curve(
    ring(corners, 1).map(({ x, y }): Point => {
      const reach = 1 + random.between(-wobble, wobble);
      return [x * width * reach, y * height * reach];
    }),
    true,
  );

const SHADOW = '0 0 0 0 0.16  0 0 0 0 0.07  0 0 0 0 0.03';

/**
 * Gives a flat shape a body: `edge` is how far its edge is rounded, `shine` how wet it is. A
 * `plump` one bulges as a whole, too, and its shadows are warm, as those of the ready drawings.
 */
const body = (
  name: string,
  edge: number,
  shine: number,
  shadow: number,
  { depth = 1, plump = 0 } = {},
) => `
  <filter id="${name}" x="-40%" y="-40%" width="190%" height="190%" color-interpolation-filters="sRGB">
    <feGaussianBlur in="SourceAlpha" stdDeviation="${edge}" result="height"/>
    <feDiffuseLighting in="height" surfaceScale="${edge * 1.1 * depth}" diffuseConstant="1.18" lighting-color="#fff" result="light">
      <feDistantLight azimuth="232" elevation="58"/>
    </feDiffuseLighting>
    <feComposite in="SourceGraphic" in2="light" operator="arithmetic" k1="0.85" k2="0.2" result="lit"/>
    ${plump ? bulge(plump) : ''}
    <feSpecularLighting in="height" surfaceScale="${edge * 0.9 * depth}" specularConstant="${shine}" specularExponent="22" lighting-color="#fffaf0" result="gleam">
      <feDistantLight azimuth="232" elevation="48"/>
    </feSpecularLighting>
    <feComposite in="lit" in2="gleam" operator="arithmetic" k2="1" k3="1" result="shining"/>
    <feComposite in="shining" in2="SourceAlpha" operator="in" result="piece"/>
    <feGaussianBlur in="SourceAlpha" stdDeviation="${shadow}"/>
    <feOffset dx="${shadow * 0.7}" dy="${shadow * 1.1}"/>
    <feColorMatrix values="${SHADOW}  0 0 0 0.42 0" result="shadow"/>
    <feMerge><feMergeNode in="shadow"/><feMergeNode in="piece"/></feMerge>
  </filter>`;

// The light is blurred, because a wide slope has too few heights to be even.
const bulge = (width: number) => `
  <feGaussianBlur in="SourceAlpha" stdDeviation="${width}" result="dome"/>
  <feDiffuseLighting in="dome" surfaceScale="${width * 1.3}" diffuseConstant="1.2" lighting-color="#fff">
    <feDistantLight azimuth="232" elevation="56"/>
  </feDiffuseLighting>
  <feGaussianBlur stdDeviation="${width / 5}"/>
  <feColorMatrix values="0.5 0 0 0 0.5  0.74 0 0 0 0.26  0.6 0 0 0 0.4  0 0 0 0 1" result="warm"/>
  <feComposite in="lit" in2="warm" operator="arithmetic" k1="1" result="domed"/>
  <feSpecularLighting in="dome" surfaceScale="${width * 1.3}" specularConstant="0.34" specularExponent="45" lighting-color="#fff6e6">
    <feDistantLight azimuth="232" elevation="52"/>
  </feSpecularLighting>
  <feGaussianBlur stdDeviation="${width / 5}" result="sheen"/>
  <feComposite in="domed" in2="sheen" operator="arithmetic" k2="1" k3="1" result="lit"/>`;

const blur = (name: string, width: number) =>
  `<filter id="${name}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${width}"/></filter>`;

const filters = (plump: number) =>
  [
    body('leafy', 1.2, 0.12, 2.5, { depth: 0.8 }),
    body('thin', 1.6, 0.25, 2.5),
    body('small', 3.5, 0.35, 4),
    body('round', 8, 0.35, 7, { plump: plump * 0.6 }),
    body('big', 13, 0.25, 11, { plump }),
    body('wet', 5, 0.85, 5),
    blur('soft', 3),
    blur('hazy', 10),
    blur('misty', 26),
    `<filter id="cast" x="-40%" y="-40%" width="190%" height="190%">
    <feGaussianBlur in="SourceAlpha" stdDeviation="9"/><feOffset dx="7" dy="12"/>
    <feColorMatrix values="${SHADOW}  0 0 0 0.4 0"/>
    <feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge>
  </filter>`,
    // Turns an even surface into one that was baked, fried or woven.
    `<filter id="crumb" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency="0.04" numOctaves="4" seed="4" result="noise"/>
    <feDiffuseLighting in="noise" surfaceScale="2.3" diffuseConstant="1.21" lighting-color="#fff">
      <feDistantLight azimuth="232" elevation="55"/>
    </feDiffuseLighting>
    <feComposite in="SourceGraphic" operator="arithmetic" k1="1" result="rough"/>
    <feComposite in="rough" in2="SourceAlpha" operator="in"/>
  </filter>`,
  ].join('');

/** What lies on tables is seen from afar. */
export const DISH_FILTERS = filters(0);
/** Foods that stand alone are rounder, so that they go with the ready drawings beside them. */
export const FOOD_FILTERS = filters(55);

export type Body = 'leafy' | 'thin' | 'small' | 'round' | 'big' | 'wet';

/** A shape with a body and a shadow. */
export const solid = (kind: Body, drawing: string) => `<g filter="url(#${kind})">${drawing}</g>`;
