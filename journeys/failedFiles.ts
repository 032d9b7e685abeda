import type { TestEvent } from 'node:test/reporters';

/** A reporter that lists the files in which a test has failed, so that only these are run again. */
export default async function* failedFiles(events: AsyncIterable<TestEvent>) {
  const files = new Set<string>();
  for await (const { type, data } of events) {
    if (type === 'test:fail' && data.file) files.add(data.file);
  }
  yield [...files].join('\n');
}
