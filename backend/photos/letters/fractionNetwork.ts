import { readFileSync } from 'node:fs';
import type { Ink } from './ink.ts';
import type { Place } from './places.ts';

// The alphabet of the text recognition has no "½", "¼" and "¾". This small network knows them, with
// a slanted stroke and with a level one. `learnFractions.ts` has taught it.

/** What the network can answer. The first one is any other character. */
export const FRACTIONS = ['', '1/2', '1/4', '3/4', '1/3', '2/3', '1/8', '3/8', '5/8', '7/8'];

/** The size in which it sees a character. */
const WIDTH = 24;
const HEIGHT = 18;
export const INPUTS = WIDTH * HEIGHT;
export const HIDDEN = 64;
/** The weights are stored as whole numbers, which are larger by this factor. */
export const STORED = 8192;

export const WEIGHTS_FILE = new URL('./fractions.weights', import.meta.url);

/** Returns a character in the size that the network expects. What is beside it is left out. */
export function inputOf(inkAt: Ink['inkAt'], { left, right, top, bottom }: Place) {
  const [width, height] = [right - left, bottom - top];
  const down = height / HEIGHT;
  const across = Math.max(down, width / WIDTH);
  const middle = (left + right) / 2 - 0.5;
  const input = new Float32Array(INPUTS);
  for (let place = 0; place < INPUTS; place++) {
    const away = ((place % WIDTH) + 0.5 - WIDTH / 2) * across;
    if (Math.abs(away) > (width + across) / 2) continue;
    const [x, y] = [middle + away, top + (Math.floor(place / WIDTH) + 0.5) * down - 0.5];
    const [column, row] = [Math.floor(x), Math.floor(y)];
    const [right, below] = [x - column, y - row];
    const ink =
      (1 - below) * ((1 - right) * inkAt(column, row) + right * inkAt(column + 1, row)) +
      below * ((1 - right) * inkAt(column, row + 1) + right * inkAt(column + 1, row + 1));
    input[place] = Math.min(1.2, Math.max(0, ink));
  }
  return input;
}

/**
 * Returns the outputs of a layer. The weights of each input follow each other, and those
 * without one come last.
 */
export function layer(inputs: Float32Array, weights: Float32Array, size: number) {
  const outputs = weights.slice(inputs.length * size);
  for (let input = 0; input < inputs.length; input++) {
    if (inputs[input] === 0) continue;
    for (let i = 0; i < size; i++) outputs[i] += inputs[input] * weights[input * size + i];
  }
  return outputs;
}

export type Weights = { hidden: Float32Array; output: Float32Array };

/** Returns how likely a character is each of the fractions, and what the hidden layer has seen. */
export function likelihoods(input: Float32Array, { hidden, output }: Weights) {
  const seen = layer(input, hidden, HIDDEN).map(value => Math.max(0, value));
  const values = layer(seen, output, FRACTIONS.length);
  const highest = Math.max(...values);
  const powers = values.map(value => Math.exp(value - highest));
  const sum = powers.reduce((all, power) => all + power, 0);
  return { seen, likely: powers.map(power => power / sum) };
}

let learned: Weights | undefined;

function readWeights(): Weights {
  const bytes = new Uint8Array(readFileSync(WEIGHTS_FILE));
  const all = Float32Array.from(new Int16Array(bytes.buffer), weight => weight / STORED);
  const start = (INPUTS + 1) * HIDDEN;
  return { hidden: all.slice(0, start), output: all.slice(start) };
}

/**
 * Returns which fraction a character is, if any, and how sure that is. Its figures may be known.
 */
export function fractionAt(inkAt: Ink['inkAt'], place: Place, figures = /^/) {
  learned ??= readWeights();
  const { likely } = likelihoods(inputOf(inkAt, place), learned);
  const possible = likely.map((share, i) => (figures.test(FRACTIONS[i]) ? share : 0));
  const best = possible.indexOf(Math.max(...possible));
  const sum = possible.reduce((all, share) => all + share, 0);
  return { text: FRACTIONS[best], confidence: possible[best] / (sum || 1) };
}
