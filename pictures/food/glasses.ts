/*
 * Draws glasses and what goes in or on them as SVG strings. A glass stands on 0 0 and rises into
 * negative y; its liquid layers are stacked from the bottom up, and the caller's own markup is
 * laid over them, beneath the reflections and the outline. The straw, seeds and steam use fixed
 * coordinates in that same space, while the salt rim and ice cubes are centred on zero and must be
 * moved into place.
 */
import { at, type Random, ring, shade, solid, spread, turned } from '../canvas.ts';
import { circle, ellipse, line, path } from './shapes.ts';

type GlassShape = 'tall' | 'tumbler';

/**
 * Top and foot are half widths: the tall glass is 208 wide at the rim and 160 at its base.
 */
const GLASSES = {
  tall: { height: 430, top: 104, foot: 80 },
  tumbler: { height: 340, top: 128, foot: 108 },
};

/** A glass that stands on its 0 0, filled from the bottom; layers say their part of its height. */
export function glass(
  _random: Random,
  shape: GlassShape,
  layers: [color: string, part: number][],
  inside: string,
) {
  const { height, top, foot } = GLASSES[shape];
  const width = (part: number) => foot + (top - foot) * part;
  // Filling starts a little above the base. No limit is applied, so the parts should add up to at
  // most 0.96 to stay below the rim.
  let level = 0.04;
  // The callback moves the shared level on, so layers must be handled in order. In a tall glass a
  // first part of 0.5 runs from 0.04 to 0.54, which is y -17.2 to -232.2.
  const filling = layers.map(([color, part]) => {
    const [from, to] = [level, level + part];
    level = to;
    const [low, high] = [-from * height, -to * height];
    // Taking off 9 leaves a strip of glass between the liquid and the wall on both sides.
    const [below, above] = [width(from) - 9, width(to) - 9];
    return (
      path(
        `M${-below} ${low}L${-above} ${high}H${above}L${below} ${low}Q0 ${low + 34} ${-below} ${low}Z`,
        color,
      ) + at(0, high, ellipse(above, above * 0.17, shade(color, 0.3)))
    );
  });
  const outline = `M${-foot} 0L${-top} ${-height}H${top}L${foot} 0Q0 ${foot * 0.3} ${-foot} 0Z`;
  return (
    `<ellipse cx="${foot * 0.4}" cy="10" rx="${foot * 1.5}" ry="20" fill="#3d1606" opacity="0.42" filter="url(#hazy)"/>` +
    path(outline, '#F4FBFF', 'opacity="0.4"') +
    at(0, -height, ellipse(top, top * 0.17, '#EAF6FA', 'opacity="0.55"')) +
    filling.join('') +
    inside +
    `<g filter="url(#soft)"><path d="M${-foot * 0.72} -26L${-top * 0.78} ${-height * 0.93}" stroke="#fff" stroke-width="17" stroke-linecap="round" opacity="0.55"/>
     <path d="M${foot * 0.82} -30L${top * 0.86} ${-height * 0.9}" stroke="#4a1d08" stroke-width="15" stroke-linecap="round" opacity="0.14"/></g>` +
    `<path d="${outline}" fill="none" stroke="#fff" stroke-width="5" opacity="0.65"/>` +
    at(
      0,
      -height,
      `<ellipse rx="${top}" ry="${top * 0.17}" fill="none" stroke="#fff" stroke-width="6" opacity="0.85"/>`,
    )
  );
}

/**
 * It runs from y -330 to -590, so 160 shows above a tall glass and 250 above a tumbler.
 */
export const straw = (x: number, color: string, stripe: string) =>
  solid(
    'small',
    `<path d="M${x - 24} -330L${x + 30} -590" stroke="${color}" stroke-width="19"/><path d="M${x - 24} -330L${x + 30} -590" stroke="${stripe}" stroke-width="19" stroke-dasharray="17 21"/>`,
  );

/**
 * The size is half the side: 20 gives a cube 40 wide.
 */
export const iceCube = (size: number, turn: number) =>
  solid(
    'wet',
    turned(
      turn,
      `<rect x="${-size}" y="${-size}" width="${size * 2}" height="${size * 2}" rx="${size * 0.35}" fill="#E4F4FA" opacity="0.62"/>`,
    ),
  );

export const seedsIn = (random: Random) =>
  spread(random, 90, 105, 14)
    .map(([x, y]) =>
      at(x * 0.9, y * 0.62 - 88, circle(random.between(3, 5), '#3A332E', 'opacity="0.75"')),
    )
    .join('') +
  spread(random, 26, 100, 15)
    .map(([x, y]) =>
      at(x, y * 0.26 - 262, circle(random.between(3, 5), '#3A332E', 'opacity="0.75"')),
    )
    .join('');

/**
 * The radii 128 and 22 fit the tumbler's rim; the ring lies around zero and needs lifting by the
 * glass's height.
 */
export const saltRim = (random: Random) =>
  solid(
    'thin',
    ring(90, 1)
      .map(({ x, y }) =>
        at(
          x * 128 + random.between(-4, 4),
          y * 22 + random.between(-6, 6),
          circle(random.between(4, 8), '#FFFFFF'),
        ),
      )
      .join(''),
  );

export const steam = () =>
  `<g filter="url(#hazy)" opacity="0.6">${[-46, 10, 60].map((x, place) => line(`M${x} -370q${place % 2 ? 40 : -40} -60 0 -110t0 -110`, '#fff', 20)).join('')}</g>`;
