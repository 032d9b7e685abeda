import { numberWithCommas } from '../core/utils/numbers';

const MAGNITUDES = ['k', 'm', 'b', 't'];

/** Returns a text such as "1,234"; numbers from 100,000 on are shortened to "123.5k". */
export function formatCount(count: number) {
  if (count < 100_000) return numberWithCommas(count);
  let value = count / 1000;
  let magnitude = 0;
  // Makes 999,999 "1.0m" instead of "1000.0k".
  while (Number(value.toFixed(1)) >= 1000 && magnitude < MAGNITUDES.length - 1) {
    value /= 1000;
    magnitude += 1;
  }
  return `${value.toFixed(1)}${MAGNITUDES[magnitude]}`;
}
