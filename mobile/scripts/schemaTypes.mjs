// Writes all that follows from the contract in backend/schema, so that neither side can
// break it unseen: what the application's documents are checked against, and what the back
// end's resolvers are.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { minifyIntrospection, outputIntrospectionFile } from '@gql.tada/internal';
import {
  buildSchema,
  getNamedType,
  getNullableType,
  introspectionFromSchema,
  isEnumType,
  isInputObjectType,
  isListType,
  isNonNullType,
  isObjectType,
  isRequiredArgument,
  isRequiredInputField,
} from 'graphql';

const GIVEN = {
  ID: 'string',
  String: 'string',
  Int: 'number',
  Float: 'number',
  Boolean: 'boolean',
};
const ANSWERED = { ...GIVEN, ID: 'Id', Boolean: 'Flag' };

const HEADING = '// Written by `npm run schema` from backend/schema.';

const contract = new URL('../../backend/schema/', import.meta.url);

function readContract() {
  const text = readdirSync(contract)
    .filter(name => name.endsWith('.graphql'))
    .sort()
    .map(name => readFileSync(new URL(name, contract), 'utf8'))
    .join('\n');
  try {
    return buildSchema(text);
  } catch (error) {
    console.error(`The contract in backend/schema is not valid: ${error.message}`);
    process.exit(1);
  }
}

const ownTypes = schema =>
  Object.values(schema.getTypeMap()).filter(({ name }) => !name.startsWith('__'));
const fieldsOf = type => Object.values(type.getFields());

function documentTypes(schema) {
  const introspection = introspectionFromSchema(schema, { descriptions: false });
  return outputIntrospectionFile(minifyIntrospection(introspection), {
    fileType: '.d.ts',
    shouldPreprocess: true,
  });
}

const orNull = (type, name) => (isNonNullType(type) ? name : `${name} | null`);

/** Returns the type of an argument, as a resolver gets it. */
function given(type) {
  const known = getNullableType(type);
  return orNull(type, isListType(known) ? `(${given(known.ofType)})[]` : (GIVEN[known] ?? known));
}

/** Returns the type of what a resolver may return. */
function answered(type) {
  const known = getNullableType(type);
  if (isListType(known)) return orNull(type, `List<${answered(known.ofType)}>`);
  return orNull(type, isObjectType(known) ? `Answer<'${known}'>` : (ANSWERED[known] ?? known));
}

const inputs = (fields, isRequired) =>
  fields.map(field => `${field.name}${isRequired(field) ? '' : '?'}: ${given(field.type)};`);

const answer = ({ name, type }) => `${name}${isNonNullType(type) ? '' : '?'}: ${answered(type)};`;

const argumentsOf = type =>
  fieldsOf(type)
    .filter(({ args }) => args.length > 0)
    .map(
      ({ name, args }) => `'${type}.${name}': { ${inputs(args, isRequiredArgument).join(' ')} };`,
    );

const record = (name, lines) => [
  `export interface ${name} {`,
  ...lines.map(line => `  ${line}`),
  '}',
];

function enumType(type) {
  const names = type.getValues().map(({ name }) => `'${name}'`);
  return `export type ${type} = ${names.join(' | ')};`;
}

/** The arguments that a resolver gets, and what it may return. */
function resolverTypes(schema) {
  const types = ownTypes(schema);
  const objects = types.filter(isObjectType);
  return [
    HEADING,
    "import type { Answer, Flag, Id, List } from './resolvers.ts';",
    '',
    ...types.filter(isEnumType).map(enumType),
    ...types
      .filter(isInputObjectType)
      .flatMap(type => record(type, inputs(fieldsOf(type), isRequiredInputField))),
    ...objects.flatMap(type => record(type, fieldsOf(type).map(answer))),
    '',
    ...record(
      'Answers',
      objects.map(type => `${type}: ${type};`),
    ),
    '',
    ...record('Arguments', objects.flatMap(argumentsOf)),
    '',
  ].join('\n');
}

/**
 * What the application's cache has to know: where arguments make a difference, and
 * which lists have pages.
 */
function fieldsWithArguments(schema) {
  const isPaged = ({ args, type }) =>
    args.some(({ name }) => name === 'after') &&
    'edges' in (getNamedType(type).getFields?.() ?? {});
  const names = fields => JSON.stringify(fields.map(({ name }) => name));
  const types = ownTypes(schema)
    .filter(type => isObjectType(type) && type !== schema.getMutationType())
    .flatMap(type => {
      const fields = fieldsOf(type).filter(({ args }) => args.length > 0);
      if (fields.length === 0) return [];
      const { true: paged = [], false: others = [] } = Object.groupBy(fields, isPaged);
      return `  ${type}: { paged: ${names(paged)}, others: ${names(others)} },`;
    });
  return [HEADING, 'export const FIELDS_WITH_ARGUMENTS = {', ...types, '};', ''].join('\n');
}

/** An unchanged file keeps its date, which watching tools go by. */
function write(path, text) {
  const file = new URL(path, import.meta.url);
  let known = '';
  try {
    known = readFileSync(file, 'utf8');
  } catch {
    // The first run finds no file.
  }
  if (text !== known) writeFileSync(file, text);
}

const schema = readContract();
write('../app/core/data/inside/schemaTypes.d.ts', documentTypes(schema));
write('../app/core/data/inside/cache/fieldsWithArguments.ts', fieldsWithArguments(schema));
write('../../backend/core/graphql/contract.d.ts', resolverTypes(schema));
