import { appendFileSync } from 'node:fs';

/**
 * Names the tests that failed. CI writes them down, and repeats them at the end of its long output.
 * @param {string[]} names
 * @param {boolean} passedThen whether they passed when they ran again
 */
export function reportFailed(names, passedThen) {
  const title = passedThen ? 'These passed only at the second try:' : 'These failed:';
  const text = `${[title, ...names].join('\n')}\n`;
  console.log(text);
  const { FAILED_TESTS } = process.env;
  if (FAILED_TESTS) appendFileSync(FAILED_TESTS, text);
}
