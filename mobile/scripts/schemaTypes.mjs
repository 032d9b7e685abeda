// Writes the types that the GraphQL documents are checked against, from the back end's contract.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { minifyIntrospection, outputIntrospectionFile } from '@gql.tada/internal';
import { buildSchema, introspectionFromSchema } from 'graphql';

const contract = new URL('../../backend/schema/', import.meta.url);
const output = new URL('../app/core/graphql/schemaTypes.d.ts', import.meta.url);

const text = readdirSync(contract)
  .filter(name => name.endsWith('.graphql'))
  .sort()
  .map(name => readFileSync(new URL(name, contract), 'utf8'))
  .join('\n');

let schema;
try {
  schema = buildSchema(text);
} catch (error) {
  console.error(`The contract in backend/schema is not valid: ${error.message}`);
  process.exit(1);
}
const introspection = minifyIntrospection(introspectionFromSchema(schema, { descriptions: false }));
const types = outputIntrospectionFile(introspection, { fileType: '.d.ts', shouldPreprocess: true });

let known = '';
try {
  known = readFileSync(output, 'utf8');
} catch {
  // The first run finds no file.
}
if (types !== known) writeFileSync(output, types);
