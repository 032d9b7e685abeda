/*
 * Draws pasta, grains, breads, tacos and pizza as SVG strings. Heaps are made by repeating one
 * small piece with random place, turn and tone, where later pieces cover earlier ones. Breads lay
 * a paler or spotted surface over a base, and the taco puts its filling between a back and a front
 * half. Random values are drawn while the markup is being built, so reordering the calls changes
 * which piece gets which value.
 */
import {
  at,
  blob,
  curve,
  type Point,
  type Random,
  ring,
  scatter,
  shade,
  solid,
  spread,
  turned,
} from '../canvas.ts';
import { tomatoSauce } from './sauces.ts';
import { ellipse, line, path } from './shapes.ts';

/** A nest of noodles. */
export const noodles = (random: Random, radius: number, color: string, width = 11, count = 60) =>
  Array.from({ length: count }, (_, index) => {
    // The strand is flattened to 0.86 in height before this turn, so the flattening points a
    // different way each time and the nest as a whole stays round.
    const turn = random.between(0, 360);
    const reach = radius * random.between(0.35, 0.95);
    // The shift is at most half of the room left outside the strand. With radius 100 and reach 80
    // it stays within 10, so wide loops keep near the centre and small ones may wander.
    const lean = random.between(-0.5, 0.5) * (radius - reach);
    const from = random.between(0, 360);
    // An arc of 120 to 230 degrees never closes, so strands have loose ends and do not look like
    // rings.
    const points = ring(7, 1, from, from + random.between(120, 230)).map(
      ({ x, y }): Point => [
        x * reach + lean + random.between(-7, 7),
        y * reach * 0.86 + lean * 0.5 + random.between(-7, 7),
      ],
    );
    // One curve serves all three strokes below; building it again would draw new random offsets
    // only if the points were rebuilt too, so both are kept.
    const strand = curve(points);
    // Strands grow lighter in painting order, which gives depth: of 60, the first is shifted by
    // -0.096 and the last by about 0.061, on top of the random part.
    const tone = shade(color, random.between(-0.08, 0.1) + (index / count - 0.6) * 0.16);
    // The dark stroke is 4 wider and comes first, so 2 of it shows on either side and separates
    // crossing strands. The narrow light stroke must come last to be seen.
    return turned(
      turn,
      line(strand, shade(color, -0.48), width + 4, 'opacity="0.5"') +
        line(strand, tone, width) +
        line(strand, shade(color, 0.5), width * 0.24, 'opacity="0.65"'),
    );
  }).join('');

/** Penne, macaroni or rigatoni. */
export const tube = (turn: number, length = 44, width = 19, color = '#F6C55C') =>
  solid(
    'small',
    turned(
      turn,
      line(
        `M${-length / 2} 0Q0 ${-length * 0.32} ${length / 2} 0`,
        color,
        width,
        'style="stroke-linecap:butt"',
      ) + at(length / 2, 0, turned(32, ellipse(width * 0.2, width * 0.5, shade(color, -0.5)))),
    ),
  );

/** The colour of plain rice. */
export const RICE = '#FDF9EE';

/** A heap of rice, quinoa, lentils or couscous. */
export const grains = (
  random: Random,
  radius: number,
  color: string,
  length = 11,
  width = 5,
  count = 420,
  squeeze = 1,
) =>
  solid('big', path(blob(random, radius, radius * squeeze, 0.04, 12), shade(color, -0.12))) +
  solid(
    'thin',
    spread(random, count, radius * 0.97, length * 0.75)
      .map(([x, y]) =>
        at(
          x,
          y * squeeze,
          turned(
            random.between(0, 180),
            ellipse(
              length * random.between(0.8, 1.1),
              width,
              shade(color, random.between(-0.1, 0.25)),
            ),
          ),
        ),
      )
      .join(''),
  );

export const toast = (turn: number, size = 130, crust = '#B06A2C', crumb = '#F2CE92') => {
  // Scales the whole outline about 0 0, so crust and crumb keep the same shape and centre.
  const loaf = (grown: number) =>
    `M${-size * 0.72 * grown} ${size * 0.8 * grown}V${-size * 0.3 * grown}C${-size * 1.15 * grown} ${-size * 0.98 * grown} ${size * 1.15 * grown} ${-size * 0.98 * grown} ${size * 0.72 * grown} ${-size * 0.3 * grown}V${size * 0.8 * grown}Q0 ${size * 0.92 * grown} ${-size * 0.72 * grown} ${size * 0.8 * grown}Z`;
  // At size 130 the crumb's lower corners end 7.28 above those of the crust, and the crust's
  // stroke adds 6 outside.
  return (
    solid(
      'round',
      turned(
        turn,
        path(loaf(1), crust, `stroke="${crust}" stroke-width="12" stroke-linejoin="round"`),
      ),
    ) + turned(turn, `<g filter="url(#crumb)">${path(loaf(0.93), crumb)}</g>`)
  );
};

/** A slice of baguette, or a small flat bread. */
export const roundBread = (
  random: Random,
  size = 62,
  squeeze = 0.78,
  turn = 0,
  crust = '#B8712F',
  crumb = '#F7DCA8',
) =>
  solid('small', turned(turn, path(blob(random, size, size * squeeze, 0.04), crust))) +
  turned(
    turn,
    `<g filter="url(#crumb)">${path(blob(random, size * 0.88, size * squeeze * 0.87, 0.04), crumb)}</g>`,
  );

/** Tortilla, pita, pancake, crust: flat, with brown spots. */
export const flatbread = (
  random: Random,
  size: number,
  color = '#F3D9A4',
  spots = '#B8742F',
  squeeze = 1,
) =>
  solid('small', path(blob(random, size, size * squeeze, 0.03, 12), color)) +
  `<g filter="url(#soft)" opacity="0.6">${scatter(spread(random, 16, size * 0.82, size * 0.2), () => path(blob(random, random.between(size * 0.03, size * 0.1), random.between(size * 0.03, size * 0.08), 0.3), spots))}</g>`;

/**
 * The lower edge is straight when its random control value is 0.5, the height of both corners, and
 * sags by an eighth of the size at 0.75.
 */
export const chip = (random: Random, size: number, turn: number) =>
  `<g filter="url(#small)"><g filter="url(#crumb)">${turned(turn, path(`M0 ${-size * 0.75}Q${size * 0.2} ${-size * 0.6} ${size * 0.8} ${size * 0.5}Q0 ${size * random.between(0.5, 0.75)} ${-size * 0.8} ${size * 0.5}Q${-size * 0.2} ${-size * 0.6} 0 ${-size * 0.75}Z`, '#F2BB4E'))}</g></g>`;

/** A ridged one with a browned edge. */
export const potatoChip = (random: Random, size: number, turn: number) => {
  const ridges = [-0.54, -0.27, 0, 0.27, 0.54].map(place => {
    // Half the height of an ellipse at this place, so the outer ridges come out shorter. The place
    // must stay between -1 and 1, or the root is not a number.
    const half = size * 0.82 * Math.sqrt(1 - place ** 2);
    // Using 0.76 of that height keeps the ends off the rim: at size 50 the middle ridge runs from
    // -31.16 to 31.16, where the chip reaches about 40.
    return `M${place * size} ${-half * 0.76}q${size * 0.12} ${half * 0.76} 0 ${half * 1.52}`;
  });
  // The stroke of the outline makes the browned edge, and the ridges follow it so that they lie on
  // top.
  return solid(
    'small',
    turned(
      turn,
      `<path d="${blob(random, size, size * 0.8, 0.06)}" fill="#FFD768" stroke="#D98E2B" stroke-width="12"/>
       <path d="${ridges.join('')}" fill="none" stroke="#EBA93A" stroke-width="13" stroke-linecap="round"/>`,
    ),
  );
};

/** A tortilla folded around its filling, seen from above. */
export const taco = (turn: number, length: number, filling: string) =>
  solid(
    'round',
    turned(
      turn,
      path(
        `M${-length / 2} 0A${length / 2} ${length * 0.36} 0 0 1 ${length / 2} 0L${length * 0.47} ${length * 0.05}H${-length * 0.47}Z`,
        '#F0C56F',
      ),
    ),
  ) +
  turned(turn, filling) +
  solid(
    'round',
    turned(
      turn,
      path(
        `M${-length * 0.5} ${length * 0.1}Q0 ${-length * 0.06} ${length * 0.5} ${length * 0.1}A${length / 2} ${length * 0.27} 0 0 1 ${-length * 0.5} ${length * 0.1}Z`,
        '#F7D384',
      ),
    ),
  ) +
  turned(
    turn,
    `<g filter="url(#soft)" opacity="0.55">${[-0.25, -0.05, 0.2].map((part, place) => at(length * part, length * (0.17 + (place % 2) * 0.05), ellipse(length * 0.045, length * 0.025, '#B8742F'))).join('')}</g>`,
  );

/** A pizza that was shaped by hand. */
export const pizza = (random: Random, size: number) =>
  `<g filter="url(#big)">${path(blob(random, size, size, 0.02, 14), '#E3AC62')}</g>
   <g filter="url(#soft)" opacity="0.7">${ring(17, size * 0.93)
     .map(({ x, y }) =>
       at(x, y, path(blob(random, random.between(8, 24), random.between(7, 15), 0.3), '#8C4A18')),
     )
     .join('')}</g>` +
  tomatoSauce(random, size * 0.83, '#DB4420') +
  scatter(
    spread(random, 13, size * 0.66, size * 0.31),
    () =>
      `<g filter="url(#round)">${path(blob(random, size * random.between(0.12, 0.2), size * random.between(0.11, 0.17), 0.16), '#FFF6E2')}</g><g filter="url(#soft)" opacity="0.6">${path(blob(random, size * 0.04, size * 0.03, 0.3), '#D99A4E')}</g>`,
  );

/** Three tacos side by side on a plate in the middle of the picture. */
export const threeTacos = (filling: () => string) =>
  [
    [315, 345],
    [455, 460],
    [590, 580],
  ]
    .map(([x, y]) => at(x, y, taco(-24, 400, filling())))
    .join('');
