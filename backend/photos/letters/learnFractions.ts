// Teaches the network that recognises fractions, and stores what it has learned:
//   node backend/photos/letters/learnFractions.ts
// It prints fractions and other characters in all fonts of this machine, and takes blurred photos
// of them. The more fonts, the better it knows others: 160 text fonts were installed when the
// stored weights were made. It takes some minutes.
import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import sharp from 'sharp';
import {
  FRACTIONS,
  HIDDEN,
  INPUTS,
  inputOf,
  likelihoods,
  STORED,
  WEIGHTS_FILE,
  type Weights,
} from './fractionNetwork.ts';

/** Ink from 0 to 1, row after row. */
type Shape = { points: Float32Array; width: number; height: number };

const between = (least: number, most: number) => least + (most - least) * Math.random();
const oneOf = <Item>(items: Item[]) => items[Math.floor(Math.random() * items.length)];
const range = (length: number) => Array.from({ length }, (_, place) => place);

const emptyShape = (width: number, height: number): Shape => ({
  points: new Float32Array(width * height),
  width,
  height,
});

const INK = 0.25;

/** Cuts off what is white around a shape. */
function trimmed({ points, width, height }: Shape): Shape | undefined {
  const rows = range(height).filter(y =>
    points.subarray(y * width, (y + 1) * width).some(ink => ink > INK),
  );
  const columns = range(width).filter(x => rows.some(y => points[y * width + x] > INK));
  if (columns.length === 0) return undefined;
  const [left, top] = [columns[0], rows[0]];
  const result = emptyShape(
    columns[columns.length - 1] - left + 1,
    rows[rows.length - 1] - top + 1,
  );
  for (let y = 0; y < result.height; y++) {
    const start = (y + top) * width + left;
    result.points.set(points.subarray(start, start + result.width), y * result.width);
  }
  return result;
}

/** Draws a shape onto another one. */
function draw(onto: Shape, { points, width, height }: Shape, left: number, top: number, scale = 1) {
  const [firstColumn, firstRow] = [Math.max(0, Math.round(left)), Math.max(0, Math.round(top))];
  const lastColumn = Math.min(onto.width, firstColumn + Math.round(width * scale));
  const lastRow = Math.min(onto.height, firstRow + Math.round(height * scale));
  for (let row = firstRow; row < lastRow; row++) {
    const from = Math.min(height - 1, Math.floor((row - firstRow) / scale)) * width;
    for (let column = firstColumn; column < lastColumn; column++) {
      const ink = points[from + Math.min(width - 1, Math.floor((column - firstColumn) / scale))];
      const at = row * onto.width + column;
      if (ink > onto.points[at]) onto.points[at] = ink;
    }
  }
}

const stroke = (width: number, height: number): Shape => ({
  ...emptyShape(width, height),
  points: new Float32Array(width * height).fill(1),
});

const CHARACTERS = ['½', '¼', '¾', '⅓', '⅔', '⅛', '⅜', '⅝', '⅞'];
const OTHERS = [
  ...'0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz%/()*+-=:;?!$@#•✓✔□☐°®',
  ...[
    '10',
    '12',
    '14',
    '16',
    '24',
    '11',
    '1x',
    'Ch',
    'tb',
    'ts',
    'cu',
    'le',
    'ga',
    'fi',
    'fl',
    'tt',
  ],
];

type Font = { fractions: (Shape | undefined)[]; digits: Map<string, Shape>; others: Shape[] };

async function printed(text: string, font: string) {
  const { data, info } = await sharp({ text: { text, font: `${font} 64`, dpi: 72 } })
    .extractChannel(0)
    .raw()
    .toBuffer({ resolveWithObject: true });
  const points = Float32Array.from(data, point => point / 255);
  return trimmed({ points, width: info.width, height: info.height });
}

async function readFont(font: string): Promise<Font> {
  const all = async (texts: string[]) => {
    const shapes: (Shape | undefined)[] = [];
    for (const text of texts) shapes.push(await printed(text, font));
    return shapes;
  };
  const digits = [...'1234578'];
  const shapes = await all(digits);
  return {
    fractions: await all(CHARACTERS),
    digits: new Map(
      digits.flatMap((digit, place) => (shapes[place] ? [[digit, shapes[place]]] : [])),
    ),
    others: (await all(OTHERS)).filter(shape => shape !== undefined),
  };
}

/** Sets small digits above and below a level stroke, as typewriters do, or beside a slanted one. */
function composed(fraction: string, { digits }: Font) {
  const [above, below] = [digits.get(fraction[0]), digits.get(fraction[2])];
  if (!above || !below) return undefined;
  const result = emptyShape(170, 140);
  const scale = between(0.5, 0.75);
  const thickness = Math.round(between(2, 6));
  const end = 8 + above.height * scale;
  if (Math.random() < 0.6) {
    const gap = between(2, 6);
    const width = Math.round(Math.max(above.width, below.width) * scale * between(0.95, 1.35));
    draw(result, above, 80 - (above.width * scale) / 2, 8, scale);
    if (Math.random() < 0.92) draw(result, stroke(width, thickness), 80 - width / 2, end + gap);
    draw(result, below, 80 - (below.width * scale) / 2, end + 2 * gap + thickness, scale);
  } else {
    const gap = between(2, 14);
    const middle = 10 + above.width * scale + gap / 2;
    const top = 8 + above.height * scale * between(0.75, 1.05);
    const bottom = top + below.height * scale;
    draw(result, above, 10, 8, scale);
    draw(result, below, middle + gap / 2, top, scale);
    const lean = between(0.35, 0.75);
    for (let y = 6; y < bottom; y++) {
      draw(result, stroke(thickness, 1), middle + ((6 + bottom) / 2 - y) * lean - thickness / 2, y);
    }
  }
  return trimmed(result);
}

/** Sets two characters beside each other, as if they touched. */
function joined(first: Shape, second: Shape) {
  const gap = Math.round(between(-3, 8));
  const result = emptyShape(first.width + second.width + 10, Math.max(first.height, second.height));
  draw(result, first, 0, result.height - first.height);
  draw(result, second, first.width + gap, result.height - second.height);
  return trimmed(result);
}

/** Returns a fraction, or something else that may stand at its place. */
function example(fonts: Font[]) {
  const font = oneOf(fonts);
  const answer = 1 + Math.floor(Math.random() ** 1.5 * CHARACTERS.length);
  const fraction = font.fractions[answer - 1];
  const kind = Math.random();
  if (kind < 0.32) return { answer, shape: fraction };
  if (kind < 0.62) return { answer, shape: composed(FRACTIONS[answer], font) };
  const other = oneOf(font.others);
  if (kind < 0.88 || !fraction) return { answer: 0, shape: other };
  if (kind < 0.94) return { answer: 0, shape: joined(other, oneOf(font.others)) };
  return {
    answer: 0,
    shape: Math.random() < 0.5 ? joined(fraction, other) : joined(other, fraction),
  };
}

/** Blurs along one direction, in which neighbouring points are `step` apart. */
function blurred(points: Float32Array, step: number, size: number) {
  const weights = range(7).map(place => Math.exp(-((place - 3) ** 2) / (2 * size * size)));
  const sum = weights.reduce((all, weight) => all + weight, 0);
  const result = new Float32Array(points.length);
  for (let place = 0; place < weights.length; place++) {
    const [away, weight] = [(place - 3) * step, weights[place] / sum];
    const end = Math.min(points.length, points.length - away);
    for (let at = Math.max(0, -away); at < end; at++) result[at] += points[at + away] * weight;
  }
  return result;
}

const PARTS = 4;

/** Takes a small photo of a shape, and returns what the network would see of it. */
function photographed(shape: Shape) {
  const letterHeight = 9 + 25 * Math.random() ** 1.3;
  const scale = letterHeight / shape.height;
  const across = scale * between(0.85, 1.18);
  const lean = between(-0.12, 0.12) + (Math.random() < 0.15 ? 0.2 : 0);
  const turn = between(-0.05, 0.05);
  const photo = emptyShape(Math.ceil(shape.width * across + 14), Math.ceil(letterHeight + 12));
  const [left, top] = [between(6.5, 7.5), between(5.5, 6.5)];
  // Each point of a photo sees several ones of the shape.
  for (let y = 0; y < photo.height; y += 1 / PARTS) {
    for (let x = 0; x < photo.width; x += 1 / PARTS) {
      const [right, down] = [x - left, y - top];
      const column = Math.floor((right + lean * (down - letterHeight / 2)) / across);
      const row = Math.floor((down + turn * (x - photo.width / 2)) / scale);
      if (column < 0 || row < 0 || column >= shape.width || row >= shape.height) continue;
      const point = Math.floor(y) * photo.width + Math.floor(x);
      photo.points[point] += shape.points[row * shape.width + column] / PARTS ** 2;
    }
  }
  const blur = between(0.3, 0.35 + letterHeight / 22);
  const [gain, noise] = [between(0.8, 1.5), between(0, 0.08)];
  const points = blurred(blurred(photo.points, 1, blur), photo.width, blur).map(
    ink => Math.min(1, ink * gain) + noise * between(-1, 1),
  );
  const threshold = between(0.3, 0.5);
  const isInk = (ink: number) => ink > threshold;
  if (!points.some(isInk)) return undefined;
  const columns = range(photo.width).filter(column =>
    range(photo.height).some(row => isInk(points[row * photo.width + column])),
  );
  const inexactly = () => between(-0.6, 0.6);
  /** A line may be found lower than the top of its fractions. */
  const cutOff = () => (Math.random() < 0.12 ? between(0, 0.16) * letterHeight : inexactly());
  return inputOf((x, y) => points[y * photo.width + x] ?? 0, {
    left: columns[0] + inexactly(),
    right: columns[columns.length - 1] + 1 + inexactly(),
    top: Math.floor(points.findIndex(isInk) / photo.width) + cutOff(),
    bottom: Math.floor(points.findLastIndex(isInk) / photo.width) + 1 - cutOff(),
  });
}

const STEPS = 16_000;
const EXAMPLES_IN_STEP = 32;
const FASTEST = 0.002;

/** Returns a function that changes weights a little against their errors ("Adam"). */
function learnerOf(weights: Float32Array) {
  const means = new Float32Array(weights.length);
  const squares = new Float32Array(weights.length);
  return (errors: Float32Array, step: number) => {
    const speed = FASTEST * (1 - step / STEPS) ** 0.7;
    for (let i = 0; i < weights.length; i++) {
      const error = errors[i] / EXAMPLES_IN_STEP;
      means[i] = 0.9 * means[i] + 0.1 * error;
      squares[i] = 0.999 * squares[i] + 0.001 * error * error;
      const usual = Math.sqrt(squares[i] / (1 - 0.999 ** step)) + 1e-8;
      weights[i] -= (speed * means[i]) / (1 - 0.9 ** step) / usual;
    }
  };
}

/** Adds to the errors of a layer's weights, and returns those of its inputs. */
function trace(
  errors: Float32Array,
  inputs: Float32Array,
  wrong: Float32Array,
  weights: Float32Array,
) {
  const size = wrong.length;
  const before = new Float32Array(inputs.length);
  for (let input = 0; input <= inputs.length; input++) {
    const value = input < inputs.length ? inputs[input] : 1;
    if (value === 0) continue;
    for (let i = 0; i < size; i++) {
      errors[input * size + i] += value * wrong[i];
      if (input < inputs.length) before[input] += weights[input * size + i] * wrong[i];
    }
  }
  return before;
}

const randomWeights = (inputs: number, outputs: number) =>
  Float32Array.from({ length: (inputs + 1) * outputs }, (_, place) =>
    place < inputs * outputs ? between(-1, 1) * Math.sqrt(6 / inputs) : 0,
  );

function learn(fonts: Font[]): Weights {
  const weights = {
    hidden: randomWeights(INPUTS, HIDDEN),
    output: randomWeights(HIDDEN, FRACTIONS.length),
  };
  const [learnHidden, learnOutput] = [learnerOf(weights.hidden), learnerOf(weights.output)];
  let right = 0;
  for (let step = 1; step <= STEPS; step++) {
    const hidden = new Float32Array(weights.hidden.length);
    const output = new Float32Array(weights.output.length);
    for (let count = 0; count < EXAMPLES_IN_STEP; ) {
      const { answer, shape } = example(fonts);
      const input = shape && photographed(shape);
      if (!input) continue;
      count++;
      const { seen, likely } = likelihoods(input, weights);
      if (likely[answer] > 0.5) right++;
      const wrong = likely.map((value, place) => value - (place === answer ? 1 : 0));
      trace(hidden, input, trace(output, seen, wrong, weights.output), weights.hidden);
    }
    learnHidden(hidden, step);
    learnOutput(output, step);
    if (step % 1000 === 0) {
      console.log(`${step} of ${STEPS}: ${((right / EXAMPLES_IN_STEP) * 0.1).toFixed(1)} % right`);
      right = 0;
    }
  }
  return weights;
}

const names = execFileSync('fc-list', ['--format', '%{family[0]} %{style[0]}\n'], {
  encoding: 'utf8',
});
const fonts: Font[] = [];
for (const name of new Set(names.trim().split('\n'))) {
  fonts.push(await readFont(name.replace(/ (Regular|Book|Roman|Mono)$/, '')));
}
const { hidden, output } = learn(fonts);
writeFileSync(
  WEIGHTS_FILE,
  Int16Array.from([...hidden, ...output], weight => weight * STORED),
);
