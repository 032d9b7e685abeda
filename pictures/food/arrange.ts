import { at, type Body, blob, type Random, solid } from '../canvas.ts';

/** Sliced meat, bread or cake that fell over like dominoes. */
export const row = (
  count: number,
  step: number,
  turn: number,
  piece: (place: number) => string,
) => {
  const angle = (turn / 180) * Math.PI;
  return Array.from({ length: count }, (_, place) => {
    const away = (place - (count - 1) / 2) * step;
    return at(Math.cos(angle) * away, Math.sin(angle) * away, piece(place));
  }).join('');
};

/** One of the ready drawings, for what lies around a dish. */
export const prop = (codePoint: string, size: number, turn = 0) =>
  `<g filter="url(#cast)"><image href="emoji:${codePoint}" x="${-size / 2}" y="${-size / 2}" width="${size}" height="${size}" transform="rotate(${turn})"/></g>`;

/** Something irregular: a piece of meat, a crumb, a drop. */
export const lump = (
  random: Random,
  body: Body,
  width: number,
  height: number,
  wobble: number,
  color: string,
) => solid(body, `<path d="${blob(random, width, height, wobble)}" fill="${color}"/>`);

export const chopsticks = (lines: string, color: string) =>
  `<g filter="url(#cast)"><path d="${lines}" stroke="${color}" stroke-width="16" stroke-linecap="round"/></g>`;
