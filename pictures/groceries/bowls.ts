import { blob, type Random, shade, strewn } from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, surface } from '../table.ts';

// Food that nobody would recognise by its package is shown in a bowl.

/** A small bowl from above; `filling` lies within 320 of its middle. */
export const bowlOf = (filling: string, ground = '#E9DCC4', color = '#F7F1E6') =>
  bowl(400, color, surface(352, ground) + filling);

export const bowlOfPowder = (random: Random, color: string) =>
  bowlOf(
    `<g filter="url(#big)"><g filter="url(#crumb)"><path d="${blob(random, 285, 275, 0.04, 12)}" fill="${color}"/></g></g>`,
    shade(color, -0.15),
  );

export const bowlOfGrains = (r: Random, color: string, length = 30, width = 13) =>
  bowlOf(food.grains(r, 300, color, length, width, 300), shade(color, -0.2), '#8A5A34');

export const bowlOfBeans = (r: Random, color: string) =>
  bowlOf(
    strewn(r, 60, 290, 78, () => food.bean(r.between(0, 360), color, 52)),
    shade(color, -0.35),
    '#C98A52',
  );

/** Pieces of about the same size, `gap` apart. */
export const bowlOfPieces = (
  r: Random,
  count: number,
  gap: number,
  piece: () => string,
  ground = '#E9DCC4',
) => bowlOf(strewn(r, count, 285, gap, piece), ground, '#8A5A34');
