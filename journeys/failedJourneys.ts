import { relative } from 'node:path';
import type { TestEvent } from 'node:test/reporters';

/** A reporter that lists the failed tests with their files, so that only these files are run again. */
export default async function* failedJourneys(events: AsyncIterable<TestEvent>) {
  for await (const { type, data } of events) {
    if (type === 'test:fail' && data.file) yield `${relative('', data.file)}: ${data.name}\n`;
  }
}
