import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type DocumentNode, Kind, parse, validate } from 'graphql';
import { schema } from '../../../jest/schema';

const application = join(__dirname, '../..');
const documents = readdirSync(application, { recursive: true, encoding: 'utf8' })
  .filter(path => /(?<!\.test)\.tsx?$/.test(path))
  .flatMap(path =>
    [...readFileSync(join(application, path), 'utf8').matchAll(/graphql\(\s*`([^`]+)`/g)].map(
      ([, text]): [string, DocumentNode] => [path, parse(text)],
    ),
  );

const fragments = new Map(
  documents.flatMap(([, { definitions }]) =>
    definitions
      .filter(definition => definition.kind === Kind.FRAGMENT_DEFINITION)
      .map(fragment => [fragment.name.value, fragment]),
  ),
);

/**
 * Returns the document together with all fragments that it uses, directly or through other
 * fragments.
 */
function complete(document: DocumentNode): DocumentNode {
  const definitions = [...document.definitions];
  for (const definition of definitions) {
    for (const [, name] of JSON.stringify(definition).matchAll(
      /"kind":"FragmentSpread","name":\{"kind":"Name","value":"(\w+)"/g,
    )) {
      const fragment = fragments.get(name);
      if (fragment && !definitions.includes(fragment)) definitions.push(fragment);
    }
  }
  return { ...document, definitions };
}

test('the back end answers all documents of the application', () => {
  const refused = documents
    .filter(([, { definitions }]) =>
      definitions.some(definition => definition.kind === Kind.OPERATION_DEFINITION),
    )
    .flatMap(([path, document]) =>
      validate(schema, complete(document)).map(error => `${path}: ${error.message}`),
    );
  expect(documents.length).toBeGreaterThan(0);
  expect(refused).toEqual([]);
});
