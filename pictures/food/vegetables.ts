/*
 * Draws whole, halved and sliced vegetables as SVG strings around 0 0, ready for a caller to
 * place. A drawing is a stack of flat shapes in which later markup paints over earlier markup, so
 * the order of the joined strings matters. Outlines are largely written as fractions of a size or
 * length, and turns are in degrees. Where a `Random` is passed in, its values are drawn while the
 * string is built, so moving such a call can change the picture.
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
import { baked } from './baked.ts';
import { cube } from './eggsAndCheese.ts';
import { parsley, twig } from './herbs.ts';
import { drizzle } from './sauces.ts';
import { circle, ellipse, line, path } from './shapes.ts';

/** Half a cherry tomato, or a quarter of a large one. */
export const tomatoHalf = (size = 30, turn = 0, color = '#E23B24') =>
  solid(
    'small',
    turned(
      turn,
      ellipse(size, size * 0.88, color) +
        ellipse(size * 0.8, size * 0.68, shade(color, 0.2)) +
        at(-size * 0.33, 0, ellipse(size * 0.24, size * 0.4, shade(color, -0.08))) +
        at(size * 0.33, 0, ellipse(size * 0.24, size * 0.4, shade(color, -0.08))) +
        [-0.33, 0.33]
          .flatMap(x =>
            [-0.16, 0.12].map(y =>
              at(size * x, size * y, ellipse(size * 0.06, size * 0.1, '#FBE3A0')),
            ),
          )
          .join(''),
    ),
  );

/**
 * Below size 50 this is a plain disc, which includes the default of 32. From 50 on, five leaves
 * and a hub are added. The ring has radius 0 because only its degrees are used: each leaf starts
 * at the middle and its tip reaches 0.56 of the size, which is 28 at size 50.
 */
export const tomato = (size = 32, color = '#E5391F') =>
  solid('big', circle(size, color)) +
  (size < 50
    ? ''
    : solid(
        'leafy',
        ring(5, 0, 10, 370)
          .map(({ degrees }) =>
            turned(
              degrees,
              path(
                `M0 ${-size * 0.09}Q${size * 0.3} ${-size * 0.14} ${size * 0.56} ${size * 0.06}Q${size * 0.28} ${size * 0.16} 0 ${size * 0.09}Z`,
                '#4E9A38',
              ),
            ),
          )
          .join('') + circle(size * 0.09, '#3B7A2B'),
      ));

/**
 * `turn` moves only the seeds, since the discs look the same at any angle. Seeds are centred at
 * 0.38 of the size and reach 0.11 further at most, so they stay inside the inner disc of 0.55.
 */
export const cucumberSlice = (size = 40, turn = 0) =>
  solid(
    'thin',
    circle(size, '#3F8A37') +
      circle(size * 0.88, '#D4EDB1') +
      circle(size * 0.55, '#C1E39A') +
      turned(
        turn,
        ring(8, size * 0.38)
          .map(({ x, y, degrees }) =>
            at(x, y, turned(degrees, ellipse(size * 0.11, size * 0.05, '#F4FADF'))),
          )
          .join(''),
      ),
  );

/**
 * The red rim is what the second disc leaves uncovered: 0.15 of the size, or 3.6 at 24.
 */
export const radishSlice = (size = 24) =>
  solid(
    'thin',
    circle(size, '#D92C5F') + circle(size * 0.85, '#FFF7F5') + circle(size * 0.35, '#FBE6E6'),
  );

/**
 * Both outlines are unfilled, so whatever lies below shows through the middle. A stroke is centred
 * on its outline, so the coloured one covers 0.9 to 1.1 of the size sideways. The pale one covers
 * 0.925 to 1.015, which leaves a thicker coloured edge outside than inside.
 */
export const onionRing = (size = 46, color = '#B04A86') =>
  solid(
    'thin',
    `<ellipse rx="${size}" ry="${size * 0.86}" fill="none" stroke="${color}" stroke-width="${size * 0.2}"/><ellipse rx="${size * 0.97}" ry="${size * 0.83}" fill="none" stroke="#F8E6F1" stroke-width="${size * 0.09}"/>`,
  );

/**
 * The ring has radius 1, so its points can be scaled here. Places 0, 3 and 6 are pulled in to 0.8
 * of the size and the other six pushed out to 1.05, which gives three lobes. The `true` passed to
 * `curve` belongs to an outline that has to join up again.
 */
export const pepperRing = (size = 46, color = '#5BA83A', turn = 0) =>
  solid(
    'thin',
    turned(
      turn,
      `<path d="${curve(
        ring(9, 1).map(
          ({ x, y }, place): Point => [
            x * size * (place % 3 ? 1.05 : 0.8),
            y * size * (place % 3 ? 1.05 : 0.8),
          ],
        ),
        true,
      )}" fill="none" stroke="${color}" stroke-width="${size * 0.24}"/>`,
    ),
  );

/** A strip of pepper, carrot or meat, slightly bent. */
export const strip = (length: number, width: number, turn: number, color: string, bend = 0.18) =>
  solid(
    width > 13 ? 'small' : 'thin',
    turned(turn, line(`M${-length / 2} 0Q0 ${-length * bend} ${length / 2} 0`, color, width)),
  );

/**
 * Unlike `onionRing` this one is filled, so nothing shows through. Half of the stroke lies outside
 * `size`: at 11 the ring reaches about 14, and a pale middle of about 8 stays visible.
 */
export const chiliRing = (size = 11, color = '#DA2D20') =>
  solid(
    'thin',
    `<circle r="${size}" fill="#FBD9B8" stroke="${color}" stroke-width="${size * 0.55}"/>`,
  );

export const carrotSlice = (size = 20, color = '#F5852A') =>
  solid('thin', circle(size, color) + circle(size * 0.5, shade(color, 0.22)));

/**
 * The leaves come first so that the root covers where they start. They are put at +0.44 of the
 * length and then turned by an extra 180 degrees, which brings them to the thick end; at length
 * 380 that is -167, just inside the end of the root. Only the length scales: the root is about 60
 * high whatever its length.
 */
export const carrot = (random: Random, turn: number, length = 380) =>
  turned(turn + 180, at(length * 0.44, 0, turned(0, twig(0, 62, '#5E9E43', 19, 8)))) +
  solid(
    'round',
    turned(
      turn,
      path(
        `M${-length * 0.46} -30Q${-length * 0.5} 0 ${-length * 0.46} 30Q${length * 0.1} 28 ${length * 0.5} 3V-3Q${length * 0.1} -28 ${-length * 0.46} -30Z`,
        random.pick(['#F07A1E', '#E96A14', '#F58A2E']),
      ) +
        line(
          [-0.34, -0.2, -0.02, 0.16, 0.28]
            .map(part => `M${length * part} -17q9 12 0 ${random.between(18, 32)}`)
            .join(''),
          '#A8440B',
          4,
          'opacity="0.6"',
        ),
    ),
  );

/**
 * Has no size parameter: the drawing runs from -62 at the leaves to 40 at the tip, before the
 * stroke around the leaves is added.
 */
export const smallCarrot = (turn: number) =>
  solid(
    'small',
    turned(
      turn,
      path('M-34 -13Q-42 0 -34 13Q10 11 40 2V-2Q10 -11 -34 -13Z', '#F58A2E') +
        path(
          'M-36 0L-62 -13L-54 0L-62 13Z',
          '#5E9E43',
          'stroke="#5E9E43" stroke-width="5" stroke-linejoin="round"',
        ),
    ),
  );

/**
 * Cap and stem are one outline. The second path repeats that outline further in, so the first
 * remains visible as a rim. At size 34 the cap is 34 wide to each side and the paler part about
 * 26; the stem goes from 0.3 to 0.15 of the size. Change both paths together, or the rim becomes
 * uneven.
 */
export const mushroomSlice = (size = 34, turn = 0, color = '#C99A6B') =>
  solid(
    'thin',
    turned(
      turn,
      path(
        `M${-size} ${size * 0.1}C${-size} ${-size * 0.95} ${size} ${-size * 0.95} ${size} ${size * 0.1}C${size * 0.8} ${size * 0.4} ${size * 0.5} ${size * 0.2} ${size * 0.3} ${size * 0.16}V${size * 0.75}Q0 ${size} ${-size * 0.3} ${size * 0.75}V${size * 0.16}C${-size * 0.5} ${size * 0.2} ${-size * 0.8} ${size * 0.4} ${-size} ${size * 0.1}Z`,
        color,
      ) +
        path(
          `M${-size * 0.76} 0C${-size * 0.7} ${-size * 0.62} ${size * 0.7} ${-size * 0.62} ${size * 0.76} 0Q${size * 0.4} ${-size * 0.02} ${size * 0.15} ${size * 0.05}V${size * 0.66}Q0 ${size * 0.8} ${-size * 0.15} ${size * 0.66}V${size * 0.05}Q${-size * 0.4} ${-size * 0.02} ${-size * 0.76} 0Z`,
          shade(color, 0.5),
        ),
    ),
  );

/**
 * The highlight is moved off the middle through `more`, as `circle` itself writes no centre: at
 * size 50 it lies at -10 -12.5. It stays outside `solid` and has its own filter and opacity.
 */
export const mushroomWhole = (size: number) =>
  `${solid('big', circle(size, '#D9B48A'))}<g filter="url(#soft)" opacity="0.5">${circle(size * 0.4, '#F3DDBF', `cx="${-size * 0.2}" cy="${-size * 0.25}"`)}</g>`;

/**
 * The stalk is drawn first, so the florets cover its top. They are asked to keep 0.3 of the size
 * apart but are about 0.54 wide, so neighbours can overlap and close the crown.
 */
export const broccoli = (random: Random, size = 52) =>
  solid(
    'small',
    path(
      `M${-size * 0.2} 0L${-size * 0.16} ${size * 0.95}Q0 ${size * 1.05} ${size * 0.16} ${size * 0.95}L${size * 0.2} 0Z`,
      '#9CCB6B',
    ),
  ) +
  scatter(spread(random, 13, size * 0.68, size * 0.3), () =>
    solid(
      'small',
      path(
        blob(random, size * 0.27, size * 0.25, 0.16),
        random.pick(['#3E8E3A', '#4C9F41', '#357F33']),
      ),
    ),
  );

/**
 * Three leaves grow down from 0 0. The upright one is last in the list and therefore lies over the
 * two that lean. In each leaf the green blade comes after the pale stem and overlaps it: at length
 * 150 the stem ends at 75, while the blade starts at 54.
 */
export const bokChoy = (turn: number, length = 150) =>
  [-16, 14, 0]
    .map(
      lean =>
        solid(
          'small',
          turned(
            turn + lean,
            path(
              `M${-length * 0.1} 0Q${-length * 0.17} ${length * 0.1} ${-length * 0.06} ${length * 0.5}H${length * 0.06}Q${length * 0.17} ${length * 0.1} ${length * 0.1} 0Z`,
              '#EDF4D4',
            ),
          ),
        ) +
        solid(
          'leafy',
          turned(
            turn + lean,
            path(
              `M0 ${length * 0.36}C${-length * 0.34} ${length * 0.42} ${-length * 0.3} ${length * 0.95} 0 ${length}C${length * 0.3} ${length * 0.95} ${length * 0.34} ${length * 0.42} 0 ${length * 0.36}Z`,
              '#4D9B3E',
            ) +
              line(
                `M0 ${length * 0.4}V${length * 0.85}M0 ${length * 0.55}l${length * 0.12} ${length * 0.1}M0 ${length * 0.55}l${-length * 0.12} ${length * 0.1}`,
                '#CFE6AE',
                length * 0.025,
              ),
          ),
        ),
    )
    .join('');

/**
 * The tip begins before the stalk ends, which hides the stalk's round cap: at length 250 the line
 * stops at 85 and the tip covers 75 to 135. Thickness and marks keep their size at any length.
 */
export const asparagus = (turn: number, length = 250) =>
  solid(
    'small',
    turned(
      turn,
      line(`M${-length / 2} 0H${length * 0.34}`, '#6FA544', 20) +
        path(
          `M${length * 0.3} -12Q${length * 0.44} -15 ${length * 0.54} 0Q${length * 0.44} 15 ${length * 0.3} 12Z`,
          '#4F7F3B',
        ) +
        line(
          [-0.3, -0.08, 0.14].map(part => `M${length * part} -5l13 5l-13 5`).join(''),
          '#4C7A35',
          4,
        ),
    ),
  );

/**
 * The arc rises to half of its control point, so 0.16 of the length, and the small head sits
 * exactly on its right end.
 */
export const sprout = (turn: number, length = 70) =>
  solid(
    'thin',
    turned(
      turn,
      line(`M${-length / 2} 0Q0 ${-length * 0.32} ${length / 2} 0`, '#FBF5E2', 8) +
        at(length / 2, 0, ellipse(9, 6, '#E3CF6E')),
    ),
  );

/**
 * The two lower curves meet at 0.28 of the size below the middle, while the sides hang lower; that
 * makes the dent. `size` is half of the width, so 20 gives a bean 40 wide.
 */
export const bean = (turn: number, color = '#2F1B1E', size = 20) =>
  solid(
    'wet',
    turned(
      turn,
      path(
        `M${-size} 0C${-size} ${-size * 0.85} ${size} ${-size * 0.85} ${size} 0C${size} ${size * 0.55} ${size * 0.45} ${size * 0.6} 0 ${size * 0.28}C${-size * 0.45} ${size * 0.6} ${-size} ${size * 0.55} ${-size} 0Z`,
        color,
      ),
    ),
  );

/**
 * The light spot ends at 0.6 of the size, well inside the uneven outline.
 */
export const chickpea = (random: Random, size = 17, color = '#E5BD73') =>
  solid(
    'small',
    path(blob(random, size, size * 0.92, 0.1), color) +
      at(size * 0.4, size * 0.1, ellipse(size * 0.2, size * 0.13, shade(color, 0.3))),
  );

export const pea = (size = 13, color = '#71B53A') => solid('small', circle(size, color));

/**
 * `T` mirrors the control point before it. The upper left corner is therefore the only one written
 * out, and the upper right one follows from it; moving one moves both.
 */
export const kernel = (turn: number, size = 11) =>
  solid(
    'thin',
    turned(
      turn,
      path(
        `M${-size} ${size * 0.3}Q${-size} ${-size} 0 ${-size}T${size} ${size * 0.3}Q${size * 0.4} ${size * 1.1} 0 ${size * 0.9}T${-size} ${size * 0.3}Z`,
        '#FBCB35',
      ),
    ),
  );

/** A grilled ear of corn under cream and cheese. */
export const cornCob = (random: Random, turn: number, length: number) => {
  // Rows lie 20 apart and kernels are 20 high, so at the thick end they touch. Together they cover
  // -50 to 50, just inside the cob, which is 104 high.
  const rows = [-40, -20, 0, 20, 40];
  const kernels = rows.flatMap((y, place) =>
    Array.from({ length: 19 }, (_, index) => {
      // The first part runs from -0.5 to 0.5 of the length. Outer rows are shortened, to 0.9 at 40
      // from the axis and 0.95 at 20, to follow the rounded ends. Odd rows move 9 to the right so
      // that kernels do not line up in columns.
      const x = (index / 18 - 0.5) * length * (1 - Math.abs(y) / 400) + (place % 2) * 9;
      // One yellow is listed twice to make it more frequent than the others. The brown one is a
      // charred kernel.
      const color = random.pick(['#FBCB35', '#F9C02A', '#FBCB35', '#FDD85A', '#B8701C']);
      // Rows close up towards the right end only, because negative x counts as 0. At x of half the
      // length the factor is 0.75, so the row at 40 moves to 30.
      return at(
        x,
        y * (1 - Math.max(0, x / length) * 0.5),
        `<rect x="-10" y="-10" width="20" height="20" rx="7" fill="${color}"/>`,
      );
    }),
  );
  // Painted from the back: stick, cob, kernels, cream, cheese. The stick runs on under the cob
  // from -0.52 to -0.4 of the length, which leaves no gap. Every layer gets the same `turn` around
  // 0 0, so they stay aligned. The cheese keeps a fifth of its spread across the cob, so it does
  // not fall beside it.
  return (
    solid('round', turned(turn, line(`M${-length * 0.68} 0H${-length * 0.4}`, '#E8D2A4', 17))) +
    solid(
      'big',
      turned(
        turn,
        `<rect x="${-length * 0.52}" y="-52" width="${length * 1.05}" height="104" rx="50" fill="#E9A91F"/>`,
      ),
    ) +
    solid('small', turned(turn, kernels.join(''))) +
    turned(
      turn,
      at(
        0,
        -6,
        drizzle(
          [-0.4, -0.24, -0.08, 0.08, 0.24, 0.4].map(
            (part, place): Point => [part * length, place % 2 ? 24 : -24],
          ),
          '#FFF8EA',
          15,
        ),
      ),
    ) +
    turned(
      turn,
      scatter(
        spread(random, 44, length * 0.45, 17).map(([x, y]): Point => [x, y * 0.2]),
        () => solid('thin', path(blob(random, 9, 7, 0.25, 6), '#FFFDF6')),
      ),
    )
  );
};

/**
 * The hole is added after `solid`, so it stays flat and gets none of what `solid` does to the
 * body.
 */
export const olive = (size = 20, color = '#4A2A44') =>
  solid('wet', circle(size, color)) + circle(size * 0.3, shade(color, -0.55));

/**
 * Both crescents share their lower edge, but the pale one bulges less, and only the dark one has a
 * stroke. So the skin shows all around and is thicker on the outer curve: about 0.065 of the
 * length there, against 0.045 below.
 */
export const avocadoSlice = (turn: number, length = 86) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M${-length / 2} ${length * 0.1}Q0 ${-length * 0.42} ${length / 2} ${length * 0.1}Q0 ${length * 0.02} ${-length / 2} ${length * 0.1}Z`,
        '#4E7A2A',
        `stroke="#4E7A2A" stroke-width="${length * 0.09}" stroke-linejoin="round"`,
      ) +
        path(
          `M${-length / 2} ${length * 0.1}Q0 ${-length * 0.38} ${length / 2} ${length * 0.1}Q0 ${length * 0.02} ${-length / 2} ${length * 0.1}Z`,
          '#CFE07A',
        ) +
        line(
          `M${-length * 0.36} ${length * 0.055}Q0 ${-length * 0.1} ${length * 0.36} ${length * 0.055}`,
          '#F0EDA4',
          length * 0.07,
        ),
    ),
  );

/** Slices of avocado that lean on each other. */
export const avocadoFan = (turn: number, count = 5, length = 100) =>
  Array.from({ length: count }, (_, index) => {
    // `Math.sin` and `Math.cos` take radians, while `turned` works in degrees.
    const angle = (turn / 180) * Math.PI;
    // Slices lie 0.21 of the length apart. Five slices of 100 get the steps -52.5, -31.5, -10.5,
    // 10.5 and 31.5.
    const step = (index - count / 2) * length * 0.21;
    // Moves at a right angle to the slice: with a turn of 0 the steps go straight down, with 90
    // they go sideways. Each slice turns 3 degrees more than the last and covers part of it.
    return at(
      -Math.sin(angle) * step,
      Math.cos(angle) * step,
      avocadoSlice(turn + index * 3, length),
    );
  }).join('');

/**
 * With `stone` false the hollow is drawn instead, as a flat disc a little smaller than the stone.
 */
export const avocadoHalf = (size = 70, turn = 0, stone = true) => {
  // `grown` scales the widths, the top and the bottom, but the heights -0.2 and 0.3 of the size
  // stay fixed, so the layers keep their widest part at the same level. At size 70 the skin's half
  // width is 63 and that of the next layer 56.7.
  const pear = (grown: number) =>
    `M0 ${-size * 1.25 * grown}C${size * 0.5 * grown} ${-size * 1.25 * grown} ${size * 0.95 * grown} ${-size * 0.2} ${size * 0.9 * grown} ${size * 0.3}C${size * 0.85 * grown} ${size * 1.05 * grown} ${-size * 0.85 * grown} ${size * 1.05 * grown} ${-size * 0.9 * grown} ${size * 0.3}C${-size * 0.95 * grown} ${-size * 0.2} ${-size * 0.5 * grown} ${-size * 1.25 * grown} 0 ${-size * 1.25 * grown}Z`;
  // The stone is moved in the turned frame, so it stays in the belly of the pear, and is then
  // turned back by the same angle. What `solid` adds to it therefore keeps its direction at any
  // `turn`.
  return (
    solid(
      'round',
      turned(
        turn,
        path(pear(1), '#3C5A26') + path(pear(0.9), '#C7DC6E') + path(pear(0.72), '#EFEBA0'),
      ),
    ) +
    (stone
      ? turned(
          turn,
          at(0, size * 0.25, turned(-turn, solid('wet', circle(size * 0.38, '#8A5230')))),
        )
      : turned(turn, at(0, size * 0.25, circle(size * 0.36, '#D4CC7C'))))
  );
};

/**
 * `length` is half of the body: 200 gives a squash 400 long, with the wide belly on the right. The
 * stalk starts 0.16 outside the left end and overlaps the body by 0.08.
 */
export const squash = (length: number, turn: number) =>
  solid(
    'big',
    turned(
      turn,
      `${path(
        `M${-length} 0C${-length} ${-length * 0.3} ${-length * 0.3} ${-length * 0.2} 0 ${-length * 0.34}C${length * 0.4} ${-length * 0.62} ${length} ${-length * 0.5} ${length} 0S${length * 0.4} ${length * 0.62} 0 ${length * 0.34}C${-length * 0.3} ${length * 0.2} ${-length} ${length * 0.3} ${-length} 0Z`,
        '#F0A852',
      )}<rect x="${-length * 1.16}" y="${-length * 0.07}" width="${length * 0.24}" height="${length * 0.14}" rx="9" fill="#7A6A35"/>`,
    ),
  );

/**
 * Pale lumps fill the middle, then eleven brown flecks go near the rim at 0.86 of the size. The
 * ring's objects are turned into pairs because `scatter` works on points.
 */
export const smashedPotato = (random: Random, size: number) =>
  baked(blob(random, size, size * 0.92, 0.1, 13), '#E5A844') +
  scatter(spread(random, 9, size * 0.62, size * 0.4), () =>
    solid(
      'round',
      path(blob(random, size * 0.2, size * 0.16, 0.2), random.pick(['#FBDC8A', '#F7CE6E'])),
    ),
  ) +
  `<g filter="url(#soft)" opacity="0.6">${scatter(
    ring(11, size * 0.86).map(({ x, y }): Point => [x, y]),
    () => path(blob(random, size * 0.09, size * 0.06, 0.3), '#8E4E14'),
  )}</g>`;

/** Half a pepper as a boat for a filling. */
export const pepperBoat = (turn: number, size: number, color: string, filling: string) =>
  solid(
    'round',
    turned(
      turn,
      path(
        `M0 ${-size * 1.2}C${size * 0.45} ${-size * 1.35} ${size * 0.98} ${-size * 1.05} ${size * 0.86} ${-size * 0.2}C${size * 0.86} ${size * 0.7} ${size * 0.55} ${size * 1.25} 0 ${size * 1.18}S${-size * 0.86} ${size * 0.7} ${-size * 0.86} ${-size * 0.2}C${-size * 0.98} ${-size * 1.05} ${-size * 0.45} ${-size * 1.35} 0 ${-size * 1.2}Z`,
        color,
      ) +
        at(
          0,
          -size * 1.22,
          `<rect x="${-size * 0.09}" y="${-size * 0.2}" width="${size * 0.18}" height="${size * 0.3}" rx="6" fill="#5F9A35"/>`,
        ),
    ),
  ) +
  turned(
    turn,
    path(
      `M0 ${-size * 0.98}C${size * 0.4} ${-size * 1.1} ${size * 0.76} ${-size * 0.85} ${size * 0.68} ${-size * 0.15}C${size * 0.68} ${size * 0.6} ${size * 0.4} ${size} 0 ${size * 0.96}S${-size * 0.68} ${size * 0.6} ${-size * 0.68} ${-size * 0.15}C${-size * 0.76} ${-size * 0.85} ${-size * 0.4} ${-size * 1.1} 0 ${-size * 0.98}Z`,
      shade(color, -0.4),
    ),
  ) +
  turned(turn, filling);

/** Diced tomato, onion and cilantro. */
export const salsa = (random: Random, radius: number) =>
  scatter(spread(random, Math.round(radius * 0.6), radius, radius * 0.17), () =>
    cube(
      radius * 0.1,
      random.pick(['#E2351F', '#EF5A3A', '#E2351F', '#FDF4EA']),
      random.between(0, 90),
    ),
  ) +
  scatter(spread(random, 6, radius * 0.8, radius * 0.4), () =>
    parsley(random.between(0, 360), radius * 0.17),
  );
