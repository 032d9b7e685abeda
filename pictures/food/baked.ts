import { at, blob, type Random, ring, scatter, shade, solid, spread, turned } from '../canvas.ts';
import { swirl } from './sauces.ts';
import { path } from './shapes.ts';

/** Something baked with a rough golden crust. */
export const baked = (outline: string, color: string, kind: 'small' | 'round' | 'big' = 'round') =>
  `<g filter="url(#${kind})"><g filter="url(#crumb)">${path(outline, color)}</g></g>`;

export const cookie = (random: Random, size = 84, color = '#D2954F') =>
  baked(blob(random, size, size, 0.04, 11), color) +
  scatter(spread(random, 9, size * 0.72, size * 0.42), () =>
    solid(
      'wet',
      path(
        blob(random, size * random.between(0.1, 0.18), size * random.between(0.1, 0.15), 0.2, 6),
        '#4A2413',
      ),
    ),
  );

/** A dry ring around a brown middle. */
export const pancake = (random: Random, size: number) =>
  solid('round', path(blob(random, size, size * 0.94, 0.025, 12), '#EFBF74')) +
  `<g filter="url(#soft)">${path(blob(random, size * 0.88, size * 0.82, 0.03, 12), '#C47A32')}</g>` +
  `<g filter="url(#soft)" opacity="0.6">${scatter(spread(random, 26, size * 0.78, size * 0.13), () => path(blob(random, size * 0.05, size * 0.035, 0.3), random.pick(['#E0A355', '#A85F22'])))}</g>`;

export const cinnamonRoll = (random: Random, size = 100) => {
  const turn = random.between(0, 360);
  return (
    solid('big', path(blob(random, size, size, 0.04, 10), '#E7AE62')) +
    turned(turn, `${`<g filter="url(#leafy)">`}${swirl(size * 0.8, 3, '#8A4517', size * 0.1)}</g>`)
  );
};

/** Pastry folded over its filling. */
export const galette = (random: Random, radius: number, filling: string) =>
  `<g filter="url(#big)"><g filter="url(#crumb)">${path(blob(random, radius, radius, 0.03, 13), '#DFA050')}</g></g>` +
  `<g filter="url(#round)">${path(blob(random, radius * 0.78, radius * 0.78, 0.04), '#E5A83C')}</g>` +
  filling +
  ring(11, radius * 0.86)
    .map(({ x, y, degrees }) =>
      at(
        x,
        y,
        `<g filter="url(#round)"><g filter="url(#crumb)">${turned(degrees + 90 + random.between(-6, 6), path(`M${-radius * 0.3} ${radius * 0.06}Q${-radius * 0.28} ${-radius * 0.14} 0 ${-radius * 0.13}T${radius * 0.3} ${radius * 0.04}Q${radius * 0.1} ${radius * 0.17} ${-radius * 0.3} ${radius * 0.06}Z`, '#E3A552'))}</g></g>`,
      ),
    )
    .join('');

/** A round cake from above; the missing slice shows what is inside. */
export const cakeWithoutSlice = (radius: number, outside: string, inside: string) => {
  const [x, y] = [Math.cos(0.98) * radius, Math.sin(0.98) * radius];
  const shape = `M0 0L${radius} ${radius * 0.08}A${radius} ${radius} 0 1 0 ${x * 0.98} ${y}Z`;
  return (
    at(0, 34, solid('round', path(shape, shade(outside, -0.25)))) +
    at(0, 20, solid('small', path(shape, inside))) +
    solid('big', path(shape, outside))
  );
};

export const loafSlice = (random: Random, turn: number, size: number) =>
  solid(
    'round',
    turned(
      turn,
      path(
        `M${-size * 0.72} ${size * 0.8}V${-size * 0.4}C${-size * 0.8} ${-size * 0.95} ${size * 0.8} ${-size * 0.95} ${size * 0.72} ${-size * 0.4}V${size * 0.8}Q0 ${size * 0.9} ${-size * 0.72} ${size * 0.8}Z`,
        '#8E5220',
      ),
    ),
  ) +
  turned(
    turn,
    `<g filter="url(#crumb)">${path(`M${-size * 0.63} ${size * 0.72}V${-size * 0.36}C${-size * 0.7} ${-size * 0.82} ${size * 0.7} ${-size * 0.82} ${size * 0.63} ${-size * 0.36}V${size * 0.72}Q0 ${size * 0.8} ${-size * 0.63} ${size * 0.72}Z`, '#EBC081')}</g>${scatter(spread(random, 9, size * 0.52, size * 0.26), () => solid('thin', path(blob(random, 9, 7, 0.3), '#9A5A2A')))}`,
  );

/** One strip of a lattice, as far from the middle as `y` says. */
export const pastryStrip = (turn: number, y: number, length: number) =>
  `<g filter="url(#small)"><g filter="url(#crumb)">${turned(
    turn,
    `<rect x="${-length / 2}" y="${y - 26}" width="${length}" height="52" rx="10" fill="#E3AA5C"/>`,
  )}</g></g>`;
