import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { LONGEST_DOCUMENT, MOST_TOKENS } from 'backend/schema/headers';
import {
  type DocumentNode,
  type FragmentDefinitionNode,
  Kind,
  OperationTypeNode,
  parse,
  print,
  TypeInfo,
  validate,
  visit,
  visitWithTypeInfo,
} from 'graphql';
import { schema } from '../../../jest/schema';
import { ADDED_FIELDS } from './inside/cache/earlierCopies';
import FIELDS_STORED_BEFORE from './inside/cache/fieldsStoredBefore.json';
import { KEPT_WHOLE, nameOf } from './inside/cache/wholeAnswers';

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

/** Earlier versions are in use for weeks, and may send longer documents. */
const ROOM_FOR_OTHER_VERSIONS = 10;

test('the back end answers all documents of the application', () => {
  const refused = documents
    .filter(([, { definitions }]) =>
      definitions.some(definition => definition.kind === Kind.OPERATION_DEFINITION),
    )
    .flatMap(([path, document]) => {
      const text = print(complete(document));
      expect(ROOM_FOR_OTHER_VERSIONS * text.length).toBeLessThan(LONGEST_DOCUMENT);
      const sent = parse(text, { maxTokens: MOST_TOKENS });
      return validate(schema, sent).map(error => `${path}: ${error.message}`);
    });
  expect(documents.length).toBeGreaterThan(0);
  expect(refused).toEqual([]);
});

/** Returns the fields of a fragment, also those that it takes from others. */
const fieldsOf = ({ selectionSet }: FragmentDefinitionNode): string[] =>
  selectionSet.selections.flatMap(selection => {
    const spread = selection.kind === Kind.FRAGMENT_SPREAD && fragments.get(selection.name.value);
    return spread ? fieldsOf(spread) : print(selection);
  });

/** Fewer fields are read more easily than the name of a fragment. */
const FEWEST_FIELDS = 5;

test('a selection uses the fragments of its type instead of repeating their fields', () => {
  const repeated: string[] = [];
  const shared = [...fragments.values()].filter(
    fragment => fieldsOf(fragment).length >= FEWEST_FIELDS,
  );
  for (const [path, document] of documents) {
    const typeInfo = new TypeInfo(schema);
    const compare = visitWithTypeInfo(typeInfo, {
      SelectionSet({ selections }, _, parent) {
        const type = typeInfo.getParentType()?.name;
        const written = new Set(selections.map(print));
        for (const fragment of shared) {
          const isSameType = fragment.typeCondition.name.value === type && fragment !== parent;
          if (isSameType && fieldsOf(fragment).every(field => written.has(field))) {
            repeated.push(`${path}: write ...${fragment.name.value} for its fields of ${type}`);
          }
        }
      },
    });
    visit(document, compare);
  }
  expect(repeated).toEqual([]);
});

const queries = documents
  .map(([, document]) => document)
  .filter(({ definitions }) =>
    definitions.some(
      definition =>
        definition.kind === Kind.OPERATION_DEFINITION &&
        definition.operation === OperationTypeNode.QUERY,
    ),
  );

/** The fields of a query whose answers are stored as one piece. */
const wholeFieldsOf = (query: DocumentNode) =>
  KEPT_WHOLE.filter(field => new RegExp(`^ {2}${field}\\b`, 'm').test(print(query)));

test('no two queries store the answer to the same field under one name', () => {
  const stored = queries.flatMap(query =>
    wholeFieldsOf(query).map(field => `${field} of ${nameOf(query)}`),
  );
  expect(stored.length).toBeGreaterThan(KEPT_WHOLE.length / 2);
  expect(stored.filter((name, place) => stored.indexOf(name) !== place)).toEqual([]);
});

/**
 * The requested fields by their type, for each answer that is kept whole, and for the
 * records of all others.
 */
function requestedFields() {
  const requested: Record<string, Record<string, Set<string>>> = {};
  for (const query of queries) {
    const answer = wholeFieldsOf(query).length > 0 ? nameOf(query) : 'records';
    requested[answer] ??= {};
    const types = requested[answer];
    const typeInfo = new TypeInfo(schema);
    const note = visitWithTypeInfo(typeInfo, {
      Field({ name }) {
        const type = typeInfo.getParentType()?.name ?? '';
        types[type] ??= new Set();
        types[type].add(name.value);
      },
    });
    visit(complete(query), note);
    delete types.Query;
  }
  return requested;
}

// `fieldsStoredBefore.json` lists what the versions store that were in use at the end of 2026. A
// query that has come since needs no entry.
test('after an update, people see what the former version has stored, although a query has new fields', () => {
  const requested = requestedFields();
  const storedBefore: Record<string, Record<string, string[]>> = FIELDS_STORED_BEFORE;
  const lost = Object.entries(storedBefore).flatMap(([answer, before]) => {
    const types = requested[answer];
    if (!types)
      return `${answer}: its answers are stored under this name, so it can't have another one`;
    return Object.entries(types).flatMap(([type, fields]) =>
      // A type that was never stored comes with a field that is listed itself.
      [...fields]
        .filter(field => before[type] && !before[type].includes(field))
        .filter(field => !(field in (ADDED_FIELDS[type] ?? {})))
        .map(
          field =>
            `Say in inside/cache/earlierCopies.ts what ${type}.${field} is until it was read`,
        ),
    );
  });
  expect([...new Set(lost)]).toEqual([]);
});
